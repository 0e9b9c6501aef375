/*
 * Leads a mage through the meadow of map 3001 and has him cast at two effect levels, counting the
 * grass hit effects and the impacts through two listeners. The middle level must create none of
 * these effects, the highest between 1 and 100.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class GrassWalks
{
    [Fact]
    public void A_mage_wades_through_the_meadow_and_scorches_it() => Walk.Run(Meadow);

    private static void Meadow()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 30, Map = 3001, Position = new(-60, 0, -24) });
        var (bits, struck) = (0, 0);
        // The count is never reset: it must still be 0 after the first cast, so what it holds
        // later comes from the second.
        EffectManager.instance.OnCreateEffect.Add(effect => bits += effect.Name.StartsWith("FX_GrassHit", StringComparison.Ordinal) ? 1 : 0);
        ImpactObserver.OnImpact.Add(_ => struck++);
        walk.Hold(Key.W, seconds: 1.5);
        walk.Keep("Meadow");

        Configuration.EffectLevel = Configuration.BasicOption.MIDDLE;
        Cast();
        Assert.Equal(0, bits);

        Configuration.EffectLevel = Configuration.BasicOption.VERYHIGH;
        Cast();
        walk.Keep("Scorched");
        Assert.InRange(bits, 1, 100);
        Assert.Contains("DrawObjects:", Loaded.First<CullingGroupManager>()!.GetStats(), StringComparison.Ordinal);

        void Cast()
        {
            // Starting from 0 makes each cast wait for four impacts of its own.
            struck = 0;
            walk.Hold(Key.Space, () => walk.Await(() => struck > 3, "projectiles over the grass", seconds: 10));
            walk.StepSeconds(0.3);
        }
    }
}
