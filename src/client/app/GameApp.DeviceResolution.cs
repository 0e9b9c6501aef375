using System.Numerics;
using Engine;

public partial class GameApp
{
    /// <summary>The size of the screen in pixels when the game started.</summary>
    public static Vector2 DeviceResolution { get; set; } = Canvas.Pixels;
}
