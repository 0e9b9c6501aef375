/*
 * Writes a short film with a score as its sound, plays it in very long steps and checks that the
 * frame shown follows the time that has passed.
 */
using System.Text;
using Engine;
using SkiaSharp;

namespace Tests;

public class FilmTests : HostTest
{
    private const string Melody = "tempo 120\nharp = string step 1/2\nharp: A3 . . . | . . . . | . . . . | . . . .\n";

    [Fact]
    public void A_film_keeps_up_with_its_sound_in_long_frames()
    {
        using var picture = new SKBitmap(2, 2);
        using var packed = picture.Encode(SKEncodedImageFormat.Webp, 50);
        var path = Path.GetTempFileName();
        // Fifty pictures at ten a second make a film of five seconds.
        using (var file = File.Create(path))
            Film.Write(file, 10, Enumerable.Repeat(packed.ToArray(), 50), Encoding.UTF8.GetBytes(Melody), ".score");

        var player = new SceneObject("film").Add<FilmPlayer>();
        player.Path = path;
        player.Prepare();
        Await(() => player.IsPrepared);
        File.Delete(path);

        // It begins with its first picture, however long the frame before was.
        player.Play();
        Host.Step(0);
        Host.Step(2);
        // Two seconds at ten pictures a second lead to frame 20.
        Assert.Equal(20, player.Frame);
        // Twelve seconds are past the end, so the player stops on its last picture, number 49.
        Host.Step(10);
        Assert.Equal((49, false), (player.Frame, player.IsPlaying));
    }
}
