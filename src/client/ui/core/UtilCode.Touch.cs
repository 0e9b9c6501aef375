using Engine;

public static partial class UtilCode
{
    /// <summary>Fewer than two fingers are on the screen. Many buttons act only then.</summary>
    public static bool IsFirstTouch =>
        CanvasSystem.Running is not { } canvas || canvas.Pointers.Active.Count(static pointer => pointer.IsDown) < 2;
}
