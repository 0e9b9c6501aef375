/*
 * Reads sprite drawings from XML, once from a temporary folder with deliberate mistakes and once
 * from the game's own content, and checks that mistakes end up in Faults instead of stopping the
 * read.
 */
using Engine;

namespace Tests;

public sealed class SpriteAtlasTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each has a folder of its own, which Dispose
    /// removes.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_bad_drawing_is_named_with_its_line_and_the_others_still_come()
    {
        File.WriteAllText(Path.Combine(folder, "frames.xml"), """
            <Sprites>
              <Color Name="gold" Value="#DDB670" />
              <Sprite Name="Broken" Size="10 10">
                <Frame Fill="silver" />
              </Sprite>
              <Sprite Name="Frame" Size="30 20" Border="4 6" Accent="gold">
                <Frame Fill="Accent/50" />
              </Sprite>
              <Sprite Name="Red" Like="Frame" Accent="#FF0000" />
            </Sprites>
            """);
        // Ends in the middle of a tag, so this whole file cannot be parsed. It gives one fault,
        // and the unknown colour in the other file gives the second.
        File.WriteAllText(Path.Combine(folder, "cut.xml"), "<Sprites><Sprite");

        var sprites = SpriteAtlas.Read(folder);

        Assert.Equal(2, sprites.Faults.Count);
        Assert.Contains(sprites.Faults, text => text.Contains("cut.xml", StringComparison.Ordinal));
        Assert.Contains(sprites.Faults, text => text.Contains("line 4: there is no colour 'silver'", StringComparison.Ordinal));
        Assert.Same(Sprite.Empty, sprites.Find("Broken"));
        // Red states no border itself: it takes "4 6" from Frame through Like, and two numbers are
        // repeated to make four sides.
        Assert.Equal(new Borders(4, 6, 4, 6), sprites.Find("Red").Borders);
    }

    [Fact]
    public void All_sprites_of_the_game_can_be_drawn()
    {
        var root = AppContext.BaseDirectory;
        // Climbs from the build output until the content folder appears. Above the root the parent
        // is null and Path.Combine throws, so the search cannot run forever.
        while (!Directory.Exists(Path.Combine(root, "content", "sprites")))
            root = Path.GetDirectoryName(root)!;
        var sprites = SpriteAtlas.Read(Path.Combine(root, "content", "sprites"));

        Assert.Empty(sprites.Faults);
        Assert.True(sprites.Has("Window") && sprites.Has("ItemGrade_06"));
    }
}
