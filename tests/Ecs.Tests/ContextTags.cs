/*
 * Declares the Sea and Shore context tags and an order for Sea's cleanup.
 */
[assembly: Ecs.CleanupOrder("Sea", "RequestSink", "Flash")]

public sealed class SeaAttribute() : Ecs.ContextAttribute("Sea");
public sealed class ShoreAttribute() : Ecs.ContextAttribute("Shore");
