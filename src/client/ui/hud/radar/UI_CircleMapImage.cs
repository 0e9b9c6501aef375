using System.Numerics;
using Engine;

namespace Brask.UI;

/// <summary>A round window on a picture that is larger than it.</summary>
public sealed class UI_CircleMapImage : BComponent
{
    public Mask m_Window;

    /// <summary>Hangs on the window's centre by its upper right corner.</summary>
    public Image m_Picture;

    public Sprite? Sprite
    {
        set => m_Picture.Sprite = value;
    }

    /// <summary>Where the picture's upper right corner lies, seen from the window's centre.</summary>
    public Vector2 Offset
    {
        set => m_Picture.Box.Place = value;
    }

    /// <param name="scale">How often the window fits into the picture.</param>
    public void Init(Vector2 displaySize, Vector2 scale)
    {
        m_Window.Radius = displaySize.X / 2;
        m_Picture.Box.Size = displaySize * scale;
    }
}
