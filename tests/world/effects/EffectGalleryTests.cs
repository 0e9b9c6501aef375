/*
 * Draws every effect of the table through EffectGallery in a process of its own and fails with the
 * list of all faults found, so one run names each bad effect.
 */
using Brask.DataTypes;
using Engine;

namespace Tests;

public class EffectGalleryTests
{
    /// <summary>The sheets are build/pictures/Effects*.png.</summary>
    [Fact]
    public void Every_effect_of_the_table_is_seen_and_ends_within_its_length()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    private static void Draw()
    {
        // Comes before the gallery, whose constructor looks a layer up by name and whose effects
        // are built from registered components.
        GameLayers.Name();
        ComponentClass.Register(typeof(Effect).Assembly);
        var rows = TableSources.Read<EffectData>(Path.Combine(Assets.FindContentFolder(), "table"), "TBL_EFFECT");
        using var gallery = new EffectGallery("Field_Tarsk_01");

        gallery.Draw(rows.Select(row => row.PrefabFile), sheet => Pictures.PathOf($"Effects{sheet}.png"));

        Assert.Empty(gallery.Faults);
    }
}
