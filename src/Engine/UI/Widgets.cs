/*
 * Declares bare component types for the interface; an Image or a Label fits wherever a Graphic is
 * expected.
 */
namespace Engine;

public sealed class Canvas : Component;

public sealed class CanvasGroup : Component;

public abstract class Graphic : Component;

public sealed class Image : Graphic;

public sealed class Label : Graphic;

public sealed class ScrollView : Component;

public sealed class GridLayoutGroup : Component;
