/*
 * Tests how a server treats a warrior's skill presets, passive options, bought skill points and
 * specialisations. A thin client sends requests with Ask and reads the replies, while server.Run
 * looks into the world or alters it directly, for instance to raise a level. At and Preset build
 * the requests that Set sends; Equip and Use do the same for specialisations. Notices wait in the
 * client until they are taken, so a test that counts them empties the queue before the step that
 * should cause them. The helpers look at world.Players[0], so Play has to come first.
 */
using Server;
using StatusTypes = StatusData.StatusTypes;

namespace Tests.Server;

/// <summary>A warrior's skills, options and specialisations, as conversations.</summary>
public sealed class SkillTests : ServerTest
{
    private const int Whirlwind = 146011, LeapSmash = 146012, Eruption = 290611, FanShot = 141011, AxeMastery = 290601, Instinct = 290604;
    private const int Fury = 566011, Ward = 566021, Edge = 566031, Gash = 566051, Onslaught = 566091, ArchersFury = 561011;

    /// <summary>
    /// Meant for a character at level 4, with the key as the label of the case. He has six points
    /// there and Whirlwind at level 4 takes them all, so AxeMastery on top is too dear. The last
    /// entry puts Whirlwind into the fourth slot, which is still closed at that level.
    /// </summary>
    private static readonly Dictionary<string, SkillPreset> BadPresets = new()
    {
        ["too dear"] = Preset([], [At(Whirlwind, 4)], [At(AxeMastery, 1)]),
        ["another class"] = Preset([], [At(FanShot, 1)], []),
        ["a later skill"] = Preset([At(Eruption, 1)], [], []),
        ["a later passive"] = Preset([], [], [At(Instinct, 1)]),
        ["a level that there is not"] = Preset([], [At(Whirlwind, 6)], []),
        ["the level of another skill"] = Preset([], [At(LeapSmash, 2) with { index = Whirlwind }], []),
        ["an unpaid level in a slot"] = Preset([At(Whirlwind, 5)], [], []),
        ["twice in the slots"] = Preset([At(Whirlwind, 1), At(Whirlwind, 1)], [], []),
        ["twice learned"] = Preset([], [], [At(AxeMastery, 1), At(AxeMastery, 1)]),
        ["a closed slot"] = Preset([default, default, default, At(Whirlwind, 1)], [], []),
    };

    [Fact]
    public void A_bad_preset_is_refused_and_changes_nothing()
    {
        var player = Play(new() { Level = 4 });
        var kept = Set(player, Preset([At(LeapSmash, 1), At(Whirlwind, 4)], [At(Whirlwind, 4)], [])).skillPreset;
        Assert.Equal(6, kept.usedSkillPoint);

        Assert.All(BadPresets, bad => Assert.NotEqual(E_RESULT.SUCCESSED, Set(player, bad.Value).eResult));
        // Read from the server itself, because a preset could be refused in the reply and stored
        // all the same.
        Assert.Equal(kept with { enhancePassiveSkillArr = [] }, server.Run(world => world.Get<Skills>().PresetOf(world.Players[0].Character)));
    }

    [Fact]
    public void A_slot_that_opens_is_filled_and_an_emptied_one_stays_empty()
    {
        var player = Play(new() { Level = 2 });
        Set(player, Preset([default, At(Whirlwind, 1)], [], []));
        server.Run(world => world.Get<Levels>().SetLevel(world.Players[0].Character, 4));

        var notice = player.Wait<SC_CharacterLevelup>();
        // At level 4 the third slot has opened and received 146013. The first was emptied by the
        // player and stays 0, and the fourth is not open yet. Whirlwind at level 1 is free, so 6
        // points remain.
        Assert.Equal([0, Whirlwind, 146013, 0], notice.charAllSlotSkill.Select(slot => slot.index));
        Assert.Equal(6, notice.freeSkillPoint);
    }

    [Fact]
    public void Passives_count_and_a_cooldown_outlasts_a_change_of_level()
    {
        var player = Play(new() { Level = 20 });
        Set(player, Preset([At(Whirlwind, 2)], [At(Whirlwind, 2)], [At(AxeMastery, 2), At(Instinct, 5)]));
        Assert.Equal((0.04f, 0.15f), (Stat(StatusTypes.AttackRatio), Stat(StatusTypes.CooltimeRatio)));
        // With Whirlwind at level 2, a request for level 1 finds no skill. The second request
        // succeeds and starts the cooldown that the next step needs.
        Assert.Equal([E_RESULT.FAILED_SKILL_FAILED_NO_SKILL, E_RESULT.SUCCESSED], new[] { Use(1), Use(2) });

        // Drops both passives and raises Whirlwind to 3. Level 3 is still held back by the
        // cooldown that level 2 began, so the cooldown belongs to the skill and not to its level.
        Set(player, Preset([At(Whirlwind, 3)], [At(Whirlwind, 3)], []));
        Assert.Equal((0, E_RESULT.FAILED_SKILL_FAILED_NO_COOLDOWN), (Stat(StatusTypes.CooltimeRatio), Use(3)));

        E_RESULT Use(int level) => player.Ask<SC_ActorUseSkillResult>(new CS_ActorUseSkill { userActorId = (uint)Number, skillLevelIndex = (uint)At(Whirlwind, level).levelIndex }).result;
    }

    /// <summary>
    /// Three points cost 30: the character's own 25 go first and diamonds pay the other 5, so an
    /// agreement to 4 is refused. The remaining rows ask for a negative number and for 21 points.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(21, 1000)]
    [InlineData(3, 4)]
    public void Points_are_not_sold_beyond_the_limit_or_for_diamonds_that_were_not_agreed(short points, int diamonds)
    {
        var player = Play(new() { Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 25), Reward.Of(E_REWARD_TYPE.USER_CASH, 1000)] });
        var reply = player.Ask<SC_CharacterSkillPointBuy>(new CS_CharacterSkillPointBuy { buyPoint = points, reqUseUserCash = diamonds });
        Assert.Equal((false, 0, 25), (reply.result == E_RESULT.SUCCESSED, reply.paidSkillPoint, reply.remainCharCash));

        reply = player.Ask<SC_CharacterSkillPointBuy>(new CS_CharacterSkillPointBuy { buyPoint = 3, reqUseUserCash = 5 });
        Assert.Equal((3, 0, 995), (reply.paidSkillPoint, reply.remainCharCash, reply.remainUserCash));
    }

    [Fact]
    public void An_option_needs_its_level_and_rests_while_the_skill_is_lower()
    {
        const int Attack = 292021, Health = 292023, OfFirstLevel = 292011;
        var player = Play(new() { Level = 20 });
        Assert.Equal(E_RESULT.FAILED_WRONG_INPUT1, Open(Attack));
        Set(player, Preset([], [], [At(AxeMastery, 2)]));
        // Measured with the passive learned, so that the 9 found later come from the option alone.
        // The queue is emptied next, or AssertPresetsTold would also count what the preset caused.
        var before = Stat(StatusTypes.Attack);
        player.TakeAll<SC_CharacterStatus>();

        // OfFirstLevel does not fit a slot of level 2, Attack fits and takes it, and Health then
        // finds it filled. The calls run from left to right, so their order decides the results.
        Assert.Equal([E_RESULT.FAILED_WRONG_INPUT1, E_RESULT.SUCCESSED, E_RESULT.FAILED_WRONG_INPUT1], new[] { Open(OfFirstLevel), Open(Attack), Open(Health) });
        AssertPresetsTold(player);
        Assert.Equal(E_RESULT.FAILED_NOT_ENOUGH_COIN, player.Ask<SC_SkillOptionReset>(new CS_SkillOptionReset { skillOptionInfo = Slot(Health) }).result);
        Assert.Equal(before + 9, Stat(StatusTypes.Attack));
        // Level 1 takes the bonus of 9 away but not the choice, which is still stored in its slot.
        Set(player, Preset([], [], [At(AxeMastery, 1)]));
        Assert.Equal(before, Stat(StatusTypes.Attack));
        Assert.Equal([Slot(Attack)], AfterKill(world => world.Accounts.FindCharacter(Number)!.State<ChosenSkillOptions>().Slots));

        static SkillOptionInfo Slot(int option) => new() { workType = E_SKILL_WORK_TYPE.PASSIVE, skillIndex = AxeMastery, skillLevelIndex = At(AxeMastery, 2).levelIndex, skillOptionIndex = option };
        E_RESULT Open(int option) => player.Ask<SC_SkillOptionOpen>(new CS_SkillOptionOpen { skillOptionInfo = Slot(option) }).result;
    }

    [Fact]
    public void Specialisations_go_into_open_slots_of_their_kind_and_a_reinforcement_follows_them_there()
    {
        var player = Play(new() { Level = 18 });
        // Gash comes too early: at level 20 it can be used. Fury + 1 has not been reached by
        // reinforcing. Fury alone is accepted below, so the last entry fails for its second place.
        int[][] bad = [[Gash], [Edge], [ArchersFury], [Fury + 1], [Fury, Ward]];
        Assert.All(bad, active => Assert.NotEqual(E_RESULT.SUCCESSED, Equip(player, active).eResult));
        Assert.Equal(E_RESULT.SUCCESSED, Equip(player, [Fury]).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, Reinforce(Fury + 1));

        server.Run(world =>
        {
            world.Get<Levels>().SetLevel(world.Players[0].Character, 22);
            world.Get<Awakening>().SkipAhead(world.Players[0].Character, 2);
        });
        Assert.NotEqual(E_RESULT.SUCCESSED, Equip(player, [Fury, Fury]).eResult);
        player.TakeAll<SC_CharacterStatus>();
        // Fury + 2 is tried while Fury is still unreinforced, to show that no step can be skipped.
        // After Fury + 1 it would prove nothing of the kind.
        Assert.Equal([false, false, true], new[] { Ward + 1, Fury + 2, Fury + 1 }.Select(index => Reinforce(index) == E_RESULT.SUCCESSED));
        AssertPresetsTold(player);
        player.Wait<SC_SpecializeList>(list => list is { usedSkillPoint: 2, maxSkillPoint: 10 });
        player.Wait<SC_SpecializeActive>(slots => slots.specializePreset.activeSkillSlot[0].specializeIndex == Fury + 1);

        Equip(player, [Fury + 1], chain: Onslaught);
        // The chain skill needs the state that Fury + 1 brings about, so the same request fails
        // before it and succeeds after it.
        Assert.Equal([E_RESULT.FAILED_SKILL_FAILED_STATE, E_RESULT.SUCCESSED, E_RESULT.SUCCESSED], new[] { Use(player, Onslaught), Use(player, Fury + 1), Use(player, Onslaught) });
        Assert.Equal((0.28f, 0.12f), (Stat(StatusTypes.AttackRatio), Stat(StatusTypes.AttackSpeedRatio)));

        E_RESULT Reinforce(int index) => player.Ask<SC_SpecializeReinforce>(new CS_SpecializeReinforce { charNo = Number, specializeInfo = new() { specializeIndex = index } }).eResult;
    }

    /// <summary>The drake's side is nearer than its middle, from which alone the server knows where it is.</summary>
    [Fact]
    public void A_specialisation_reaches_a_large_body_at_its_edge()
    {
        var player = Play(new() { Level = 20, Position = new(0, 0.8f, 26.5f) });
        Equip(player, [Gash]);
        Assert.Equal(E_RESULT.SUCCESSED, Use(player, Gash));
    }

    private long Number => server.Run(world => world.Players[0].Character.Number);

    /// <summary>Dungeons are bound to presets, and open by their stats.</summary>
    private static void AssertPresetsTold(ThinClient player) =>
        Assert.Equal([0, 1], player.TakeAll<SC_CharacterStatus>().Select(static told => (int)told.presetIdx).Order());

    private static SkillInfo At(int skill, int level) => new() { index = skill, levelIndex = SkillLevelData.MakeKey(skill, level) };

    /// <summary>
    /// Slots are filled up with zeroed entries to the fixed size, and more than that size would
    /// throw. A slot does not teach its skill: a level above 1 must stand in actives too, or it
    /// counts as unpaid.
    /// </summary>
    private static SkillPreset Preset(SkillInfo[] slots, SkillInfo[] actives, SkillInfo[] passives) => new()
    {
        charSlotSkillArr = [.. slots, .. new SkillInfo[Skill.MAX_CHAR_SLOT_SKILL_SIZE - slots.Length]],
        enhanceActiveSkillArr = actives,
        enhanceActiveSkillArrCount = (short)actives.Length,
        enhancePassiveSkillArr = passives,
        enhancePassiveSkillArrCount = (short)passives.Length,
    };

    /// <summary>
    /// Rounded to three places, so that sums of floats can be compared exactly with literals such
    /// as 0.28.
    /// </summary>
    private float Stat(StatusTypes stat) => MathF.Round(server.Run(world => world.Players[0].Actor!.GetValue(stat)), 3);

    private E_RESULT Use(ThinClient player, int index) => player.Ask<SC_ActorUseSkillResult>(new CS_ActorUseServerTargetSkill
    {
        userActorId = (uint)Number,
        skillLevelIndex = (uint)server.Run(world => world.Tables.Find<SpecializeData>(index)!.ActiveSkillLevelIndex),
    }).result;

    private SC_CharacterSetSkillPreset Set(ThinClient player, SkillPreset preset) =>
        player.Ask<SC_CharacterSetSkillPreset>(new CS_CharacterSetSkillPreset { charNo = Number, skillPreset = preset });

    /// <summary>
    /// A single active is padded with 0, so [Fury] is sent as [Fury, 0]. Kinds other than active
    /// and chain go out empty.
    /// </summary>
    private SC_SpecializeActive Equip(ThinClient player, int[] active, int chain = 0)
    {
        // The server also sends this message unasked, as after a reinforcement. Older ones are
        // dropped, or one of them could pass for the reply.
        player.CatchUp();
        player.TakeAll<SC_SpecializeActive>();
        return player.Ask<SC_SpecializeActive>(new CS_SpecializeActive
        {
            charNo = Number,
            specializePreset = SpecializePresetData.Of(kind => kind switch
            {
                SpecializeActiveType.ActiveSkill => active.Append(0).Take(2),
                SpecializeActiveType.ChainSkill => [chain, 0, 0],
                _ => new int[10],
            }),
        });
    }
}
