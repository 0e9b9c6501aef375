/*
 * Runs each character's transformation as a chain of timed states, kept in memory by character
 * number. Request starts the wait for the skill, Change answers that skill, and timers lead on
 * through Begin and End to CoolDown, which lets the gauge fill again. Enter sets a timed state
 * together with its timer, and Leave raises a counter that disarms older timers. Death, leaving
 * the host and a missed skill go through CutShort, which either cancels the wait or goes straight
 * to the burning time. Packets are built after the state is set, because they read it.
 */
using State = E_AWAKEN_TRANSFORMATION_STATE;

namespace Server;

/// <summary>
/// The timeline of a transformation: a full gauge, the request, the skill, the change, the second body, and a burning time in which the
/// gauge stays empty. Death and leaving the host cut it short. None of it is stored.
/// </summary>
internal sealed partial class Transformations : Feature
{
    private const int GradeOfLevelZero = 3;
    private const E_RESULT Cancelled = E_RESULT.FAILED_AWAKEN_TRANSFORMATION_CANCEL_STATE_BY_HOST;

    private static readonly TimeSpan SkillTimeout = TimeSpan.FromSeconds(3);

    /// <summary>By character number.</summary>
    private readonly Dictionary<long, Progress> all = [];

    protected override void Register()
    {
        OnInHost<CS_AwakenTransformationRequest>(Request);
        When<SkillUsed>(Change);
        When<Died>(died => CutShort(died.Victim as PlayerActor, E_RESULT.SUCCESSED));
        When<HostLeft>(left => CutShort(left.Actor, E_RESULT.FAILED_AWAKEN_TRANSFORMATION_LEAVE_HOST));
        When<HostEntered>(entered => CatchUp(entered.Actor));
        Fills<Loadout>(AddSkillsAndStats);
        RegisterGauge();
    }

    /// <summary>The pad is that of the transformation then, so its slots cannot be changed.</summary>
    public bool IsUnderWay(Character character) => UtilCode.IsAwakenTransformationIncludeWaitingSkill(StateOf(character));

    /// <summary>
    /// Reads without adding an entry, unlike Of, so asking about a character that has none leaves
    /// the dictionary alone.
    /// </summary>
    private State StateOf(Character character) => all.GetValueOrDefault(character.Number)?.State ?? State.NONE;

    private Progress Of(Character character) => all.GetValueOrDefault(character.Number) ?? (all[character.Number] = new());

    /// <summary>The soul armour that brings the skills, if the character's class can transform and it wears both soul items.</summary>
    private ItemRawData? SoulArmorOf(Character character)
    {
        var serials = character.State<Outfit>().Worn().SoulItems.snArr;
        return Tables.Find<CharacterDataRecord>(character.Class)!.IsTransform && serials[(int)E_CHARACTER_SOUL_ITEM_SLOT.WEAPON] != 0
            ? World.Get<Inventory>().RowOf(character, serials[(int)E_CHARACTER_SOUL_ITEM_SLOT.TOP])
            : null;
    }

    /// <summary>
    /// Grade 3 gives skill level 0, so an armour of grade 5 brings its skills at level 2.
    /// </summary>
    private static int LevelOf(ItemRawData armor, int skill) => SkillLevelData.MakeKey(skill, armor.grade - GradeOfLevelZero);

    private void AddSkillsAndStats(Character character, ref Loadout loadout)
    {
        if (SoulArmorOf(character) is not { } armor)
            return;

        // The first skill is there in every state, since its use is what starts the change. The
        // second skill and the bonus count only while transformed, so the loadout must be filled
        // anew when that state begins or ends.
        loadout.Skills[LevelOf(armor, armor.refSkillIndex1)] = E_SKILL_SLOT_POS.AWAKEN_TRANSFORMATION_ACTIVE;
        if (StateOf(character) != State.ON_TRANSFORMED)
            return;

        loadout.Skills[LevelOf(armor, armor.refSkillIndex2)] = E_SKILL_SLOT_POS.AWAKEN_TRANSFORMATION_ATTACK_ACTIVE;
        Tables.Config(Keys.TransformStatusBonus).AddStats(loadout.Status);
    }

    private void Request(PlayerActor actor, CS_AwakenTransformationRequest request)
    {
        var progress = Of(actor.Character);
        // Every failed condition gets the same answer. The times are looked up by the armour's
        // skill level, so an armour whose level has no row cannot transform.
        if (SoulArmorOf(actor.Character) is not { } armor || Tables.Find<AwakenTransformationData>(LevelOf(armor, armor.refSkillIndex1)) is not { } times
            || progress.State != State.NONE || progress.Gauge < FullGauge || !FillsGauge(actor.Host.Map)
            || actor is { IsDead: true } or { AirRoute: not null } || Vehicles.VehicleOf(actor) is not null)
        {
            actor.Player.Refuse<SC_AwakenTransformationRequest>(E_RESULT.FAILED_SKILL_FAILED_STATE);
            return;
        }

        // Kept for the whole run, so a later change of armour does not alter the durations, and
        // End still finds its burning time.
        progress.Times = times;
        // Comes before the reply, which reads the EndTime set here. The gauge is not touched until
        // the skill is used.
        Enter(progress, State.ON_WAITING_USE_SKILL, SkillTimeout, () => CutShort(actor, Cancelled));
        actor.Send(new SC_AwakenTransformationRequest { result = E_RESULT.SUCCESSED, waitingUseSkillEndServerTime = progress.EndTime });
    }

    private void Change(SkillUsed used)
    {
        // Lets only the skill level pass that Request waits for; other skills used during the wait
        // change nothing.
        if (used.User is not PlayerActor actor || Of(actor.Character) is not { State: State.ON_WAITING_USE_SKILL } progress || used.Level.Index != progress.Times.SkillLevelIndex)
            return;

        Enter(progress, State.ON_CHANGING, TimeSpan.FromMilliseconds(progress.Times.DelayTime), () => Begin(actor, progress));
        actor.Send(new SC_AwakenTransformationChanging { result = E_RESULT.SUCCESSED, changingEndServerTime = progress.EndTime });
        SetGauge(actor, 0);
        actor.Host.Broadcast(StateNotice(actor.Character), except: actor);
    }

    private void Begin(PlayerActor actor, Progress progress)
    {
        // The state must be ON_TRANSFORMED before Reload and PresetOf, because AddSkillsAndStats
        // gives the second skill and the bonus only then.
        Enter(progress, State.ON_TRANSFORMED, TimeSpan.FromMilliseconds(progress.Times.TransformTime), () => End(actor, E_RESULT.SUCCESSED));
        actor.Reload();
        var preset = PresetOf(actor);
        actor.Send(new SC_AwakenTransformationBegin
        {
            result = E_RESULT.SUCCESSED,
            transfromEndServerTime = progress.EndTime,
            skillPresetType = (E_CHARACTER_PRESET_TYPE)preset.presetType,
            skillPreset = preset.skillPreset,
            statusData = actor.BaseStatus,
            skillPresetCoolTime = World.Get<Equipment>().CooldownsOf(actor),
        });
        actor.Host.Broadcast(BeginNotice(actor), except: actor);
        actor.Host.Broadcast(StateNotice(actor.Character), except: actor);
        actor.Host.Broadcast(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
    }

    private void CutShort(PlayerActor? actor, E_RESULT reason)
    {
        if (actor is null || !IsUnderWay(actor.Character))
            return;
        // Past the wait the gauge has been emptied, so the burning time is due. During the wait,
        // Leave returns to NONE with the gauge still full, and the player may ask again; the
        // client then gets Cancelled, whatever the reason passed in.
        if (StateOf(actor.Character) != State.ON_WAITING_USE_SKILL)
        {
            End(actor, reason);
            return;
        }

        // Nothing has been spent or shown yet.
        Of(actor.Character).Leave(State.NONE);
        actor.Send(new SC_AwakenTransformationChanging { result = Cancelled });
        SendGauge(actor.Player, actor.Host.Map);
    }

    private void End(PlayerActor actor, E_RESULT reason)
    {
        var (character, progress) = (actor.Character, Of(actor.Character));
        // Reached from the timer set in Begin or from CutShort, so perhaps straight from
        // ON_CHANGING. Entering ON_BURNING also disarms the timer that was still pending.
        Enter(progress, State.ON_BURNING, TimeSpan.FromMilliseconds(progress.Times.BurningTime), () => CoolDown(character));
        actor.Reload();
        var preset = PresetOf(actor);
        actor.Send(new SC_AwakenTransformationEnd
        {
            result = reason,
            burnigEndServerTime = progress.EndTime,
            skillPresetType = (E_CHARACTER_PRESET_TYPE)preset.presetType,
            skillPreset = preset.skillPreset,
            statusData = actor.BaseStatus,
            skillPresetCoolTime = World.Get<Equipment>().CooldownsOf(actor),
        });
        // The player himself is told in any case, the others only if this is still his actor.
        if (actor.Player.Actor != actor)
            return;

        actor.Host.Broadcast(StateNotice(character), except: actor);
        actor.Host.Broadcast(new SC_AwakenTransformationEndHost { result = E_RESULT.SUCCESSED, actorId = actor.Id, skillPreset = preset.skillPreset, statusData = actor.BaseStatus }, except: actor);
        actor.Host.Broadcast(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
    }

    private void CoolDown(Character character)
    {
        // Works on the character and not on an actor, because the player may have left his host or
        // the game meanwhile; the state is freed even then.
        Of(character).Leave(State.NONE);
        if (World.PlayerOf(character) is not { } player)
            return;

        player.Send(new SC_AwakenTransformationBurningTimeEnd { result = E_RESULT.SUCCESSED });
        player.Actor?.Host.Broadcast(StateNotice(character), except: player.Actor);
    }

    /// <summary>A newcomer learns who is transformed here, and his own state, whose last change a lost connection may have swallowed.</summary>
    private void CatchUp(PlayerActor newcomer)
    {
        if (SoulArmorOf(newcomer.Character) is not null)
            newcomer.Send(StateNotice(newcomer.Character));
        foreach (var other in newcomer.Host.Players.Where(other => UtilCode.IsAwakenTransformation(StateOf(other.Character))))
            newcomer.Send(BeginNotice(other));
    }

    /// <summary>Sets the state, and what follows if it lasts its whole time.</summary>
    private void Enter(Progress progress, State state, TimeSpan length, Action next)
    {
        // Leave numbers the state, and the timer remembers that number. If the state was entered
        // as 5 and then cut short, the phase is 6, so the timer of 5 finds a different number and
        // does nothing.
        var phase = progress.Leave(state);
        progress.EndTime = ServerClock.ToEpoch(Clock.Now + length);
        World.After(length, () =>
        {
            if (progress.Phase == phase)
                next();
        });
    }

    private Share.CharacterPreset PresetOf(PlayerActor actor) => World.Fill(actor.Character, new Share.CharacterPreset());

    /// <summary>
    /// Only the transformed state carries its end; for the others 0 is sent, even while EndTime
    /// holds a time.
    /// </summary>
    private SC_AwakenTransformationState StateNotice(Character character) => new()
    {
        charNo = character.Number,
        state = StateOf(character),
        endServerTime = StateOf(character) == State.ON_TRANSFORMED ? Of(character).EndTime : 0,
    };

    private SC_AwakenTransformationBeginHost BeginNotice(PlayerActor actor) => new()
    {
        result = E_RESULT.SUCCESSED,
        actorId = actor.Id,
        transfromEndServerTime = Of(actor.Character).EndTime,
        skillPreset = PresetOf(actor).skillPreset,
        statusData = actor.BaseStatus,
    };

    private sealed class Progress
    {
        public State State { get; private set; }

        /// <summary>Counts the states, so that the timer of one that was cut short does nothing.</summary>
        public int Phase { get; private set; }

        /// <summary>The epoch second at which the state ends.</summary>
        public int EndTime { get; set; }

        public AwakenTransformationData Times { get; set; } = new();
        public float Gauge { get; set; }

        /// <summary>The transformation group of the maps in which the gauge was gathered.</summary>
        public int Group { get; set; }

        /// <summary>
        /// The one way to change State, so no change can miss the count.
        /// </summary>
        public int Leave(State next)
        {
            State = next;
            return ++Phase;
        }
    }
}
