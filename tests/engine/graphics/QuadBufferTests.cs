/*
 * Checks how a QuadBuffer turns rectangles, sprites and letters into triangles and draw calls,
 * without a window. The buffer and the tests share one PixelCache, so a change of its Scale is
 * seen by the buffer. Clip, Round and Place are state of the buffer that holds for whatever is
 * added after it, which is why the order of the lines in a test matters.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class QuadBufferTests
{
    private readonly PixelCache pixels = new();
    private readonly QuadBuffer quads;

    public QuadBufferTests()
    {
        quads = new QuadBuffer(pixels);
        quads.Clear();
    }

    [Fact]
    public void Frames_colours_and_letters_share_one_draw_call_whatever_clips_them()
    {
        for (var i = 0; i < 3; i++)
        {
            quads.Clip = new Rect(0, i * 20, 100, 20);
            quads.AddRect(new(0, 0, 100, 100), Color.White);
            quads.AddText([new('A', default, 16, new(10, i * 20 + 4), Color.White)], new TextLook(Color.Black, 1), Color.White);
        }
        // Three clips, plain rectangles and outlined letters all fit in one call. Only the round
        // clip that follows costs another.
        Assert.Equal(1, quads.DrawCalls);

        quads.Round = new RoundClip(new(0, 0, 50, 50), 25);
        quads.AddRect(new(0, 0, 50, 50), Color.White);
        Assert.Equal(2, quads.DrawCalls);
    }

    [Fact]
    public void What_nobody_can_see_adds_nothing()
    {
        quads.Clip = new Rect(0, 0, 100, 100);
        quads.AddRect(new(200, 0, 50, 50), Color.White);
        quads.AddRect(new(0, 0, 50, 50), Color.Clear);
        quads.AddSprite(Sprite.Empty, new(0, 0, 50, 50), Color.White);
        // The clip from above still holds. A scale of zero leaves no area, and the shift by 5000
        // then carries the letter far out of the clip.
        quads.Place = Matrix3x2.CreateScale(0);
        quads.AddRect(new(0, 0, 50, 50), Color.White);
        quads.Place = Matrix3x2.CreateTranslation(5000, 0);
        quads.AddText([new('A', default, 16, Vector2.Zero, Color.White)], default, Color.White);
        Assert.Equal(0, quads.Triangles);
    }

    [Fact]
    public void A_turned_picture_is_cut_to_the_clip()
    {
        // Turned by 45 degrees, the corners lie 7.07 from the middle and reach from -2.07 to
        // 12.07. Each side of the clip cuts one off, which leaves 8 corners, and 8 - 2 = 6
        // triangles.
        quads.Clip = new Rect(0, 0, 10, 10);
        quads.Place = Matrix3x2.CreateRotation(MathF.PI / 4, new(5, 5));
        quads.AddRect(new(0, 0, 10, 10), Color.White);
        // An octagon: the four corners of the square reach out of the clip.
        Assert.Equal(6, quads.Triangles);
    }

    [Fact]
    public void The_title_is_drawn_once_on_the_largest_screens()
    {
        pixels.Scale = 3;
        // The buffer must be cleared after the change of scale, since a fill made for the old
        // scale counts as outdated. At scale 3 the sprites cover 3840 by 2160 pixels.
        quads.Clear();
        var sprites = SpriteAtlas.Read(Path.Combine(Assets.FindContentFolder(), Assets.SpriteFolder), drawsLater: true);
        foreach (var name in sprites.Names.Where(static name => name.StartsWith("Title_", StringComparison.Ordinal)))
            quads.AddSprite(sprites.Find(name), new(0, 0, 1280, 720), Color.White);
        quads.AddText([new('A', default, 16, Vector2.Zero, Color.White)], default, Color.White);
        Assert.False(quads.IsOutdated);
    }

    [Fact]
    public void A_new_scale_of_the_window_asks_for_a_new_fill()
    {
        quads.AddRect(new(0, 0, 10, 10), Color.White);
        Assert.False(quads.IsOutdated);
        pixels.Scale = 2;
        Assert.True(quads.IsOutdated);
    }
}
