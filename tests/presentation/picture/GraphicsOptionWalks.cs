/*
 * Switches graphics options in a running field, saves a picture after each change and compares
 * average pixel values, because exact pictures would depend on the graphics card. The first walk
 * holds time still while it compares options with one reference picture, and lets time run only
 * for the skill casts at its end. The second walk joins other players through clients of their own
 * and looks at the spot where one of them stands. Take supplies the pictures, and Difference,
 * Light and Detail all reduce an area to one number through Average. Both walks are skipped
 * without a display.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Brask;
using Engine;
using SkiaSharp;
using Tests.Server;
using static Configuration;

namespace Tests;

/// <summary>Looks at a field after each change of a graphics option; what the options store is tested elsewhere.</summary>
public class GraphicsOptionWalks
{
    /// <summary>A part of the picture without widgets, in pixels.</summary>
    private static readonly SKRectI Ground = new(450, 240, 860, 560);

    /// <summary>
    /// The archer stands here. Join puts the others 3 further along z and -2, 0 or 2 along x, side
    /// by side, so each has a spot of his own in the picture.
    /// </summary>
    private static readonly Vector3 Square = new(0, 0.3f, -26);

    [Fact]
    public void Each_graphics_option_changes_the_picture_as_its_name_says() => Walk.Run(Change);

    private static void Change()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        using var fight = new Sparring(E_CHARACTER_INDEX.MAGE, nameof(GraphicsOptionWalks), new() { Size = (1280, 720) });
        var walk = fight.Walk;
        fight.Meet();
        GraphicsPreset = BasicOption.HIGH;
        GameApp.instance.PowerManager.AllowReduce = false;

        CameraController.instance.CameraSwitch!.CommandBuffer.AddRef();

        // No time passes between these.
        var best = Take(walk, "Best");
        // Differences cannot cancel out, so an average of 0 means that each pixel is equal.
        // Without this, no later difference could be put down to an option.
        Assert.Equal(0, Difference(best, Take(walk, "BestAgain"), Ground));
        CameraEffect = BasicOption.MIDDLE;
        var toned = Take(walk, "WithoutGlow");
        CameraEffect = BasicOption.LOW;
        var plain = Take(walk, "WithoutCameraEffect");
        Assert.True(Light(best, Ground) > Light(toned, Ground), "what is bright glows");
        // The lower bound asks for a visible change of colours, and the upper one catches a
        // picture that has turned black or white altogether.
        Assert.InRange(Difference(toned, plain, Ground), 3, 60);

        // A scene can also give its camera a glow that no option switches.
        AssertGlows(Camera.Main!.Owner.Add<BloomLumox>());
        AssertGlows(Camera.Main.Owner.Add<BloomLumoxOpt>());

        // Measures against the picture taken at LOW, so it must be called while that option is
        // set. The glow is destroyed at once, or the second one would be measured on top of the
        // first.
        void AssertGlows(StandAloneBloom glow)
        {
            Assert.InRange(Light(Take(walk, glow.GetType().Name), Ground) - Light(plain, Ground), 0.1, 20);
            glow.DestroyNow();
        }

        CameraEffect = BasicOption.HIGH;
        // The old copy is held here because Behind gives another texture once the resolution has
        // changed, and the handle of the old one is still to be checked.
        var behind = Camera.Main.Behind!;
        Assert.True(HasMemory(behind));
        ScreenResolution = BasicOption.LOW;
        var coarse = Take(walk, "LowResolution");
        Assert.True(Camera.Main.Behind!.Width < behind.Width && !HasMemory(behind), "heat haze has a copy of the new size, and the old one is freed");
        Assert.True(Detail(coarse, Ground) < Detail(best, Ground) * 0.9, "the world has fewer pixels");
        // SKRectI takes left, top, right and bottom, so this is a corner of 60 by 60 pixels. It
        // must stay nearly the same while the world gets coarser.
        Assert.InRange(Difference(best, coarse, new(20, 20, 80, 80)), 0, 1);

        ScreenResolution = BasicOption.HIGH;
        RealtimeLighting = false;
        Assert.True(Light(Take(walk, "WithoutShadows"), Ground) > Light(best, Ground) + 1, "nothing throws a shadow");
        RealtimeLighting = true;
        // With the options back at their first values the picture must match exactly, which shows
        // that none of the changes left anything behind.
        Assert.Equal(0, Difference(best, Take(walk, "AllAsBefore"), Ground));

        GraphicsPreset = BasicOption.LOW;
        Assert.True(Difference(best, Take(walk, "LowPreset"), Ground) > 3);
        GraphicsPreset = BasicOption.HIGH;

        // The same skill, at the same moment of its cast.
        var (few, many) = (Cast(BasicOption.LOW), Cast(BasicOption.HIGH));
        Assert.True(many > few + 1, $"a skill lights up the picture: by {many:0.0}, and by {few:0.0} with few effects");

        // Returns the greatest rise in brightness during a cast. The rest and the 8 seconds let
        // the fight settle, and the picture before the cast is taken at the same level, so that
        // the level's own effect on the scene does not count.
        double Cast(BasicOption level)
        {
            EffectLevel = level;
            fight.AwaitRest();
            walk.StepSeconds(8);
            fight.Face();
            var before = Light(Take(walk, $"Before{level}"), Ground);
            fight.Begin(Key.Digit1, AIStateTypes.Skill01);
            var most = 0.0;
            // Looks 0.15, 0.3, 0.45, 0.6 and 0.75 seconds into the cast and keeps the brightest
            // picture, so the flash need not fall on one exact moment.
            for (var i = 0; i < 5; i++)
            {
                walk.StepSeconds(0.15);
                most = Math.Max(most, Light(Take(walk, $"Cast{level}{i}"), Ground));
            }
            return most - before;
        }
    }

    [Fact]
    public void Other_players_are_shown_in_the_number_and_with_the_models_that_the_options_say() => Walk.Run(Meet);

    private static void Meet()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 12, Map = 2001, Position = Square }, name: "OtherPlayers");
        // Set before anybody joins. Even 0 percent leaves one player with a model, and the walk
        // expects it to be the first who came.
        VisiblePlayerPercent = 0;
        using ThinClient first = new(), second = new(), third = new();
        var (left, middle, right) = (Join(first, "Left", -2), Join(second, "Middle", 0), Join(third, "Right", 2));
        walk.Await(() => left.m_enabledParts, "the one player with a model");
        walk.StepSeconds(2);
        var alone = Take(walk, "OneOfThree");

        VisiblePlayerPercent = 100;
        walk.Await(() => middle.m_enabledParts && right.m_enabledParts, "all players");
        var all = Take(walk, "AllThree");
        Assert.True(Difference(alone, all, PlaceOf(right)) > 10, "he has appeared");

        // The option changes before the third player leaves, so the one who joins at the same
        // place gets his model under the new setting and fills the same part of the picture.
        IsAvatarEnable = true;
        third.Dispose();
        walk.Await(() => !right.Exists(), "his leaving");
        using var again = new ThinClient();
        right = Join(again, "Again", 2);
        walk.Await(() => right.m_enabledParts, "his return");
        walk.StepSeconds(1);
        Assert.True(Difference(all, Take(walk, "SimpleModel"), PlaceOf(right)) > 4, "he has another model");
        // Calls the packet's handler in the client directly, so no pet has to be set up on the
        // server.
        PacketFlow_Item.SC_CharacterPetWalkIngSetHost(new() { charNo = right.CharacterData.CharacterNumber, visible = [1], invenItemArr = [new() { itemSerial = 1, dwItemIndex = 640103 }] });
        walk.Await(() => right.PetObject.Exists(), "the pet that he takes along");
        right.ReturnCharacterParts();
        Assert.Empty(right.Owner.GetAllBelow<ModelVisual>());

        // In a siege attackers and defenders have one of their own.
        foreach (var record in CharacterDataTable.instance.GetAll())
        {
            // Loads the models of sides 1, 2 and 3 for each record, so a character that is added
            // to the table without one of them fails here.
            for (var side = 1; side <= 3; side++)
                Assert.True(GameResourceManager.instance.Load<SceneObject>(CharacterPaths.Avatars + CharacterPaths.AvatarName(record.PrefabFileName, side)).Exists());
        }

        // Logs in through the given client, then polls the walk's own list of characters until one
        // with this name exists. The name must therefore be unique among the players in sight.
        CharacterObject Join(ThinClient client, string name, float aside)
        {
            client.Play(walk.Server, new() { Serial = name, Name = name, Class = E_CHARACTER_INDEX.ARCHER, Level = 12, Map = 2001, Position = Square + new Vector3(aside, 0, 3) });
            CharacterObject? joined = null;
            walk.Await(() => (joined = CharacterManager.instance.CharacterList.Find(other => other.Exists() && other.CharacterData.CharacterNick == name)).Exists(), name);
            return joined!;
        }

        static SKRectI PlaceOf(CharacterObject other)
        {
            // Screen positions count up from the bottom and picture rows down from the top. Feet
            // at (640, 300) give left 615 and top 720 - 300 - 90 = 330, so the box ends at the
            // feet. The 720 is the height of the picture.
            var feet = Camera.Main!.WorldToScreen(other.Owner.Position);
            return SKRectI.Create((int)feet.X - 25, 720 - (int)feet.Y - 90, 50, 90);
        }
    }

    /// <summary>On the graphics card.</summary>
    private static bool HasMemory(Texture texture) => HandleOf(texture) != 0;

    /// <summary>
    /// The runtime binds this to the getter by its name in the string, so renaming the property
    /// breaks it only when it is called, not when it is compiled.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "get_Handle")]
    private static extern uint HandleOf(Texture texture);

    /// <summary>
    /// Pictures must be asked for before Keep writes one. The file is found by the end of its name:
    /// Best does not match a file that ends in -BestAgain.png. Without a match the index throws.
    /// </summary>
    internal static SKBitmap Take(Walk walk, string name)
    {
        walk.NeedsPictures = true;
        walk.Keep(name);
        return SKBitmap.Decode(Directory.GetFiles(Pictures.PathOf(walk.Name), $"*-{name}.png")[^1]);
    }

    /// <summary>By how many of 255 steps colours differ, on average.</summary>
    internal static double Difference(SKBitmap one, SKBitmap other, SKRectI area) =>
        Average(area, (x, y) => Apart(one.GetPixel(x, y), other.GetPixel(x, y)));

    /// <summary>
    /// Mean of the three channels, from 0 to 255. The var pattern matches each colour and only
    /// gives it a name, so the 0 is never used.
    /// </summary>
    private static double Light(SKBitmap picture, SKRectI area) =>
        Average(area, (x, y) => picture.GetPixel(x, y) is var color ? (color.Red + color.Green + color.Blue) / 3.0 : 0);

    /// <summary>How much neighbours differ.</summary>
    private static double Detail(SKBitmap picture, SKRectI area) =>
        Average(area, (x, y) => Apart(picture.GetPixel(x, y), picture.GetPixel(x + 1, y)));

    /// <summary>
    /// Absolute values keep a gain in one channel from hiding a loss in another: (10, 20, 30) and
    /// (13, 20, 24) are (3 + 0 + 6) / 3 = 3 apart.
    /// </summary>
    private static double Apart(SKColor one, SKColor other) =>
        (Math.Abs(one.Red - other.Red) + Math.Abs(one.Green - other.Green) + Math.Abs(one.Blue - other.Blue)) / 3.0;

    /// <summary>
    /// Right and bottom are exclusive. An empty area would give NaN, which fails each comparison.
    /// Detail also reads the column at Right, so its area must end before the picture's edge.
    /// </summary>
    private static double Average(SKRectI area, Func<int, int, double> valueAt)
    {
        var sum = 0.0;
        for (var y = area.Top; y < area.Bottom; y++)
        {
            for (var x = area.Left; x < area.Right; x++)
                sum += valueAt(x, y);
        }
        return sum / (area.Width * area.Height);
    }
}
