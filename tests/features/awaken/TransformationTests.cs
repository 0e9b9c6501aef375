/*
 * Tests the transformation of a third-grade character on the server: what it requires, when it is
 * cancelled, what it locks, and what a lost connection leaves of it. A change takes two steps, a
 * request with a full gauge and then the use of the Transformation skill. Request fills the gauge
 * and sends the first step, and the tests move the server's clock to let the change, its
 * cancellation or its end come about.
 */
using Server;
using Tests.Server;
using Phase = E_AWAKEN_TRANSFORMATION_STATE;

namespace Tests;

public class TransformationTests : ServerTest
{
    public const uint Transformation = 30000102, SoulStrike = 30001102;

    /// <summary>
    /// Hero meets each condition but the gauge, so a test can take one away and see that one
    /// refused.
    /// </summary>
    public static readonly GivenCharacter Hero = new() { Level = 28, Awakenings = 3, Gear = [550011, 550012] };

    /// <summary>
    /// Each row lacks one thing: the third grade, the second soul item, or the last point of 1000.
    /// </summary>
    [Theory]
    [InlineData(2, 2, 1000)]
    [InlineData(3, 1, 1000)]
    [InlineData(3, 2, 999)]
    public void It_takes_the_third_grade_both_soul_items_and_a_full_gauge(int grade, int soulItems, int gauge)
    {
        var player = Play(Hero with { Awakenings = grade, Gear = Hero.Gear[..soulItems] });
        Assert.NotEqual(E_RESULT.SUCCESSED, Request(player, gauge));
    }

    [Fact]
    public void A_request_without_the_skill_is_cancelled_and_costs_nothing()
    {
        var player = Play(Hero);
        Request(player, 1000);
        // Four seconds without the skill are enough for the server to drop the request.
        server.Advance(TimeSpan.FromSeconds(4));
        Assert.Equal(E_RESULT.FAILED_AWAKEN_TRANSFORMATION_CANCEL_STATE_BY_HOST, player.Wait<SC_AwakenTransformationChanging>().result);
        // Nothing is added to the gauge here, so success shows that the cancelled request left it
        // full.
        Assert.Equal(E_RESULT.SUCCESSED, Request(player, 0));
    }

    [Fact]
    public void While_it_lasts_skills_are_learned_but_keep_their_slots()
    {
        const int AxeMastery = 290601;
        var player = Play(Hero);
        Request(player, 1000);
        var (number, preset) = server.Run(world => (world.Players[0].Character.Number, world.Get<Skills>().PresetOf(world.Players[0].Character)));
        SkillInfo[] learned = [new() { index = AxeMastery, levelIndex = SkillLevelData.MakeKey(AxeMastery, 1) }];
        // The lock holds from the request on, before the skill is used. Reversing the slots is
        // refused, while the same slots with one more passive skill are accepted.
        Assert.Equal(E_RESULT.FAILED_SKILL_FAILED_STATE, Set(preset with { charSlotSkillArr = [.. preset.charSlotSkillArr!.Reverse()] }));
        Assert.Equal(E_RESULT.SUCCESSED, Set(preset with { enhancePassiveSkillArr = learned, enhancePassiveSkillArrCount = 1 }));

        E_RESULT Set(SkillPreset wanted) => player.Ask<SC_CharacterSetSkillPreset>(new CS_CharacterSetSkillPreset { charNo = number, skillPreset = wanted }).eResult;
    }

    [Fact]
    public void A_lost_connection_takes_the_second_body_with_its_attack_and_its_timer()
    {
        var (player, watcher) = (Play(Hero), Play());
        // The pass for coming back is taken while the connection still stands.
        var (pass, id) = (player.Wait<SC_ReconnectInfo>(), server.Run(world => world.Players[0].Actor!.Id));
        // The function captures the variable, not the client in it, so after the reconnection
        // below it speaks through the new one.
        E_RESULT Use(uint level) => player.Ask<SC_ActorUseSkillResult>(new CS_ActorUseSkill { userActorId = id, skillLevelIndex = level }).result;
        Request(player, 1000);
        // The request alone does not give him the second body's attack.
        Assert.NotEqual(E_RESULT.SUCCESSED, Use(SoulStrike));
        Use(Transformation);
        // A player who joins later must also learn that this actor is transforming.
        Assert.Equal(id, Play().Wait<SC_AwakenTransformationBeginHost>().actorId);
        server.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal(E_RESULT.SUCCESSED, Use(SoulStrike));

        player.LoseConnection(server);
        server.Advance(TimeSpan.FromSeconds(10));
        Assert.Equal(id, watcher.Wait<SC_ActorRemove>().actorId);
        player = new();
        using (player)
        {
            Reconnect(player, pass);
            // The burning time outlives the connection, but the body does not, so the attack is
            // refused again.
            Assert.Equal(Phase.ON_BURNING, player.Wait<SC_AwakenTransformationState>().state);
            Assert.NotEqual(E_RESULT.SUCCESSED, Use(SoulStrike));

            server.Advance(TimeSpan.FromSeconds(31));
            player.Wait<SC_AwakenTransformationBurningTimeEnd>();
            // The time runs out without an end of the transformation being announced, since there
            // is no second body left to take off.
            Assert.Empty(player.TakeAll<SC_AwakenTransformationEnd>());
        }
    }

    /// <summary>His client hides him aboard, where his usual body would never come back.</summary>
    [Fact]
    public void Nobody_boards_while_he_is_transformed_or_transforms_while_he_boards()
    {
        const uint Ballista = 2005;
        var player = Play(Hero with { Position = new(7, 1, 0) });
        Request(player, 1000);
        // No answer is expected, so the request is sent without waiting for one. CatchUp comes
        // before the check that nothing arrived.
        player.Send(new CS_ControllableObjEmbarkStart { targetActorId = Ballista });
        player.CatchUp();
        Assert.Empty(player.TakeAll<SC_ControllableObjEmbarkStart>());

        // The unused request lapses, and now he may board.
        server.Advance(TimeSpan.FromSeconds(4));
        player.Ask<SC_ControllableObjEmbarkStart>(new CS_ControllableObjEmbarkStart { targetActorId = Ballista });
        // The gauge is still full, so this refusal comes from boarding and not from missing
        // points.
        Assert.NotEqual(E_RESULT.SUCCESSED, Request(player, 0));
    }

    /// <summary>The client lets all cooldowns end with the change, unless it is told better.</summary>
    [Fact]
    public void Evading_cools_down_across_the_change()
    {
        const uint Evade = 14600501;
        var player = Play(Hero);
        var id = server.Run(world => world.Players[0].Actor!.Id);
        Request(player, 1000);
        // He evades first, so that its cooldown is already running when the change begins.
        foreach (var level in new[] { Evade, Transformation })
            player.Ask<SC_ActorUseSkillResult>(new CS_ActorUseSkill { userActorId = id, skillLevelIndex = level });
        server.Advance(TimeSpan.FromSeconds(2));
        Assert.Contains(player.Wait<SC_AwakenTransformationBegin>().skillPresetCoolTime, skill => skill is { levelIndex: (int)Evade, cooldownRemained: > 0 });
    }

    [Fact]
    public void A_developer_sets_the_gauge()
    {
        Restart(static settings => settings with { AllowsCheats = true });
        var player = Play(Hero);
        // The second value is lower than the first, which shows that the gauge is set and not
        // added to.
        foreach (var gauge in new[] { 900, 300 })
        {
            player.Ask<SC_Cheat>(new CS_Cheat { cheatType = E_CHEAT_TYPE.AWAKEN_TRANSFORMATION_GAUGE, cmd = $"{gauge}" });
            Assert.Equal(gauge, player.TakeAll<SC_AwakenTransformationGauge>()[^1].gauge);
        }
    }

    /// <summary>
    /// The points go to the first player in the world, so the one under test has to join before
    /// others. The gauge starts empty: 1000 fills it, and 0 leaves it as it is.
    /// </summary>
    private E_RESULT Request(ThinClient player, int gain)
    {
        server.Run(world => world.Get<Transformations>().Gain(world.Players[0].Actor, gain));
        return player.Ask<SC_AwakenTransformationRequest>(new CS_AwakenTransformationRequest()).result;
    }
}
