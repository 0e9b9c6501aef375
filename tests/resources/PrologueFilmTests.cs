/*
 * Follows the prologue films from server to screen: the size announced for them, a download that
 * breaks off, playback with two skips, and a later start that shows nothing. The whole scenario
 * runs as one sequence in a process of its own, with a local patch server and a client that keep
 * their files in one temporary folder. Each step builds on what the step before has left on the
 * disk, so their order matters.
 */
using Engine;
using SkiaSharp;

namespace Tests;

public sealed class PrologueFilmTests : IDisposable
{
    /// <summary>Of one test; those in a process of their own are told it.</summary>
    private static string Folder = "";

    public PrologueFilmTests() => Folder = Directory.CreateTempSubdirectory("patch").FullName;

    public void Dispose() => Directory.Delete(Folder, recursive: true);

    [Fact]
    public void Films_come_whole_and_the_first_is_shown_once() => FreshProcess.Run(Watch, Folder);

    private static void Watch(string folder)
    {
        // Static state does not cross into the new process, so the folder comes as an argument and
        // is stored again for the paths below and for Stored.
        Folder = folder;
        var films = Directory.CreateDirectory(Path.Combine(Folder, "server/Japan/Patch")).FullName;
        for (var film = 1; film <= 3; film++)
            File.WriteAllBytes(Path.Combine(films, $"prologue_movie_0{film}.mp4"), NewFilm(seconds: 60));
        using var server = new PatchServer(Path.Combine(Folder, "server"));
        using var client = new PatchClient(server.Address, Path.Combine(Folder, "client"));
        VideoDownloadPlayer.ServerAddress = server.Address;
        var size = 0L;
        // Nothing has been fetched yet, so the sizes add up to three films. The comparison relies
        // on NewFilm giving the same bytes each time.
        client.Run(VideoDownloadPlayer.CoGetDownloadSize(more => size += more));
        Assert.Equal(3 * NewFilm(seconds: 60).Length, size);

        // Cut off: nothing is left of it, nothing is shown, and it is fetched again the next time.
        PatchClient.Bundles.progressInfo.m_totalBundle = 1;
        // Three bytes of the second film arrive. The first film is complete by then and stays, so
        // video01.mp4 is alone in the folder afterwards.
        server.Faults["prologue_movie_02.mp4"] = body => new(body[..3], MissingBytes: 3);
        var player = Begin();
        client.Run(Until(() => client.Canvas.GetBelow<UI_IntroMessageBox>().Exists()));
        Assert.Equal(["video01.mp4"], Stored());
        Assert.False(player.m_UILock.Active || player.m_Film.IsLive || player.PrologueMoviePlay);
        player.Owner.DestroyNow();

        server.Faults.Clear();
        player = Begin();
        Assert.True(player.m_UILock.Active && player.IsBusy);
        client.Run(Until(() => player.m_Film.m_VideoRenderTexture.Active));
        Assert.Equal(["video01.mp4", "video02.mp4", "video03.mp4"], Stored());
        Assert.False(player.m_BgmAudioSource.IsLive);

        // The first skip leads to the last part, the second to the end.
        player.m_Film.OnCickSkipButton();
        // The condition holds at once, so the client runs just long enough to take the skip, and
        // the time is read close to where it landed: 50 to 52 of 60 seconds.
        client.Run(Until(() => true));
        Assert.InRange(player.m_Film.m_VideoPlayer.Time, 50, 52);
        player.m_Film.OnCickSkipButton();
        client.Run(Until(() => !player.IsBusy));
        Assert.True(player.PrologueMoviePlay && player.m_BgmAudioSource.IsLive);
        player.Owner.DestroyNow();
        // The films have been seen by now, so a new player takes no lock.
        Assert.False(Begin().m_UILock.Active);

        VideoDownloadPlayer Begin()
        {
            var node = new SceneObject("Films");
            // The node sleeps until its player has lock, music and film and hangs below the
            // canvas. Activated earlier, the player could start with empty fields.
            node.Active = false;
            var begun = node.Add<VideoDownloadPlayer>();
            begun.m_UILock = new("Lock", node);
            begun.m_BgmAudioSource = new SceneObject("Music", node).Add<SoundSource>();
            begun.m_Film = Templates.Find(nameof(PrologueFilm))!.Copy(node).Get<PrologueFilm>()!;
            node.SetParent(client.Canvas);
            node.Active = true;
            return begun;
        }

        // Directory.GetFiles promises no order, so the names are sorted for the comparison.
        string[] Stored() => [.. Directory.GetFiles(Path.Combine(Folder, "client/data")).Select(path => Path.GetFileName(path)).Order(StringComparer.Ordinal)];

        static System.Collections.IEnumerator Until(Func<bool> done)
        {
            yield return Wait.Until(done);
        }
    }

    /// <summary>A picture a second, all the same.</summary>
    private static byte[] NewFilm(int seconds)
    {
        using var picture = new SKBitmap(16, 9);
        using var encoded = picture.Encode(SKEncodedImageFormat.Webp, 50);
        using var file = new MemoryStream();
        // At one picture a second the number of pictures is the length: 60 of them leave room for
        // a skip to second 50.
        Film.Write(file, frameRate: 1, Enumerable.Repeat(encoded.ToArray(), seconds), "tempo 60\ntap = string ring 0.1\n\ntap: G4\n"u8.ToArray(), ".score");
        return file.ToArray();
    }
}
