/*
 * Runs one long scenario in a field, with a player and a monster, to check how effects depend on
 * the actor that owns them. Follow requests the templates first, then lets OnCreateEffect fill a
 * list that the delay and coin steps read. All steps share one player and one effect manager, so a
 * changed animation speed carries over into the later steps.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class ActorEffectTests
{
    private const string Buff = "FX_Buff";
    private const int StunExpression = 149001;

    private static EffectManager Effects => EffectManager.instance;

    [Fact]
    public void Effects_follow_their_actor_and_the_effect_quality() => Walk.Run(Follow);

    private static void Follow()
    {
        using var walk = Walk.InField(new() { Position = new(0, 0, -30) }, WalkSetup.Unseen);
        // First would throw on an empty collection, so the walk goes on until a monster is there.
        walk.Await(() => MonsterManager.instance.MonstersByFieldObjectID.Count > 0);
        var monster = MonsterManager.instance.MonstersByFieldObjectID.Values.First();
        foreach (var name in (string[])[Buff, "FX_State_Stun", EffectIndex.EFFECT_COIN])
            Effects.GetPrefabFromPool(name);
        var made = new List<Effect>();
        Effects.OnCreateEffect.Add(made.Add);

        DelayRunsAtAnimationSpeed(walk, made);
        OnlyPersistentEffectsOutliveADeath(walk.Player);
        CoinReturnsFromThePlayer(walk, made);

        Configuration.EffectLevel = Configuration.BasicOption.HIGH;
        // The same level 1 passes for the player and fails for the monster, so the owner counts as
        // well as the level.
        Assert.Equal((true, false), (Passes(walk.Player, 1), Passes(monster, 1)));
        Configuration.EffectLevel = Configuration.BasicOption.LOW;
        Assert.Equal((false, true, true), (Passes(walk.Player, 2), Passes(monster, 3), Passes(monster, 99)));

        static bool Passes(LivingObject owner, int level) => Effects.IsEffectLevelPass(owner, EffectDisplayLevels.None, level);
    }

    /// <summary>
    /// The first request is stopped at once; if it survived, Assert.Single would find two effects.
    /// The second runs at speed 1 - 0.5 = 0.5, so its delay of 0.5 takes 1 second: nothing after
    /// 0.8, one effect after 1.2.
    /// </summary>
    private static void DelayRunsAtAnimationSpeed(Walk walk, List<Effect> made)
    {
        var player = walk.Player;
        Ask();
        Effects.StopAllCreateEffectWithDelay(player);
        walk.StepSeconds(0.2);
        player.Controllers.AnimationController.SetModifySpeed(-0.5f);
        Ask();

        walk.StepSeconds(0.8);
        Assert.DoesNotContain(made, effect => effect.Name == Buff);
        walk.StepSeconds(0.4);
        Assert.Equal(0.5f, Assert.Single(made, effect => effect.Name == Buff).Emitters[0].PlaySpeed);

        void Ask() => Effects.CreateEffectWithDelay(
            Buff, player, player.Owner, Vector3.Zero, Vector3.One, Vector3.Zero, 0.5f, 0, CreateOptions.LinkAnimation, EffectDisplayLevels.None, default);
    }

    private static void OnlyPersistentEffectsOutliveADeath(CharacterObject player)
    {
        var requests = new List<EffectObjectRequest>();
        foreach (var isPersistent in (bool[])[false, true])
            Effects.CreateEffect(EffectExpressionDataTable.instance.Get(StunExpression)!, player, player, null, default, true, requests, isPersistent);

        player.Controllers.EffectController.ReturnEffects();

        // The requests stand in the order of the loop, so the first is the one that is not
        // persistent.
        Assert.Equal([false, true], requests.Select(request => request.Obj!.IsLive));
        Assert.Equal("fx_top", requests[1].Obj!.Owner.Parent!.Name);
    }

    private static void CoinReturnsFromThePlayer(Walk walk, List<Effect> made)
    {
        made.Clear();
        DropCoin.Create(walk.Player, walk.Player);
        walk.StepSeconds(3);
        DropCoin.Create(walk.Player, walk.Player);

        // Distinct folds repeated reports of one instance. A second coin object would mean that
        // the first had not come back within the 3 seconds.
        Assert.Single(made.Where(effect => effect.Name == EffectIndex.EFFECT_COIN).Distinct());
    }
}
