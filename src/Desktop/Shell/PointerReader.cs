using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop.Shell;

/// <summary>Tells the engine what mouse and fingers do in the window.</summary>
static class PointerReader
{
    public static void Read(Window window, PointerState into)
    {
        into.Position = window.ToUnits(Raylib.GetMousePosition());
        into.IsDown = Raylib.IsMouseButtonDown(MouseButton.Left);
        into.IsSecondDown = Raylib.IsMouseButtonDown(MouseButton.Right);
        if (Raylib.GetMouseWheelMove() is var notches and not 0) into.TurnWheel(notches);
    }
}
