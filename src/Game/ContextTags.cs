/// <summary>
/// Gives each context an attribute of its own that passes the context's name to ContextAttribute,
/// so that code can refer to a type instead of repeating a string.
/// </summary>
public sealed class AppStateAttribute() : ContextAttribute("AppState");
public sealed class CameraAttribute() : ContextAttribute("Camera");
public sealed class FeedbackAttribute() : ContextAttribute("Feedback");
public sealed class GameAttribute() : ContextAttribute("Game");
public sealed class InputAttribute() : ContextAttribute("Input");
public sealed class MetaAttribute() : ContextAttribute("Meta");
public sealed class MonetizationAttribute() : ContextAttribute("Monetization");
public sealed class UiAttribute() : ContextAttribute("Ui");
