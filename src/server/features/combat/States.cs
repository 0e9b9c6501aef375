using System.Numerics;
using StatusTypes = StatusData.StatusTypes;

namespace Server;

/// <summary>A buff, debuff or crowd control on an actor.</summary>
internal sealed class ActiveState(uint uid, StateData row, (StatusTypes Stat, float Amount)[] statChanges)
{
    public uint Uid => uid;
    public StateData Row => row;
    public (StatusTypes Stat, float Amount)[] StatChanges => statChanges;
    public required Actor Caster { get; set; }

    public DateTime Began { get; init; }

    /// <summary>The largest time for one without an end.</summary>
    public DateTime End { get; set; }

    public byte Stacks { get; set; } = 1;

    /// <summary>It stays until it is used up.</summary>
    public bool OutlivesDeath { get; init; }

    /// <summary>When it next hurts, heals or frightens; the largest time for one that does none of it.</summary>
    public DateTime NextBeat { get; set; } = DateTime.MaxValue;

    public StateInfo Describe(DateTime now) => new()
    {
        spellUid = uid,
        spellIndex = (uint)row.Index,
        expireMsec = End == DateTime.MaxValue ? 0 : uint.CreateSaturating((End - now).TotalMilliseconds),
        stackCount = Stacks,
    };
}

/// <summary>Puts states on actors, lets them work and ends them. No client ends one by itself.</summary>
internal sealed class States : Feature
{
    private uint lastUid;

    protected override void Register()
    {
        When<Died>(static died => died.Victim.States.FindAll(static state => !state.OutlivesDeath).ForEach(state => Remove(died.Victim, state)));
        Cheat(E_CHEAT_TYPE.BUFF, ApplyByCheat);
    }

    /// <summary>What is left of a blow after the victim's shields, as the client reckons it.</summary>
    public static uint Absorb(Actor victim, float damage)
    {
        foreach (var state in victim.States)
        {
            if (state.Row.WorkType == E_STATE_WORK.DAMAGE_REDUCE)
                damage = state.Row.Absorb(damage, victim.GetValue(StatusTypes.HP));
        }
        return (uint)damage;
    }

    public static void RemoveAll(Actor actor)
    {
        while (actor.States.Count > 0)
            Remove(actor, actor.States[^1]);
    }

    /// <summary>A state that the target has already starts its time anew.</summary>
    /// <param name="until">In place of the time that its row gives it.</param>
    public void Apply(Actor target, StateData row, Actor caster, DateTime? until = null)
    {
        if (target.IsDead || IsWardedOff(target, row, caster))
            return;

        if (target.States.Find(state => state.Row == row) is { } held)
        {
            (held.Caster, held.End) = (caster, until ?? EndOf(row, target));
            target.Host.Broadcast(new SC_ActorStateChange { actorId = target.Id, info = held.Describe(Clock.Now) });
        }
        else if (TryMakeRoom(target, row))
        {
            Add(target, new ActiveState(++lastUid, row, StatChangesOf(row)) { Caster = caster, Began = Clock.Now, End = until ?? EndOf(row, target) });
        }
    }

    /// <summary>Gives a state that is used up one at a time, whatever happens to its holder.</summary>
    public void Stock(Actor target, StateData row, byte stacks) =>
        Add(target, new ActiveState(++lastUid, row, []) { Caster = target, End = DateTime.MaxValue, Stacks = stacks, OutlivesDeath = true });

    /// <summary>What would have ended by itself goes on. Nobody is told: the heir has yet to appear.</summary>
    public void PassOn(Actor former, Actor heir)
    {
        heir.States.AddRange(former.States.Where(state => state.End > Clock.Now && state.End != DateTime.MaxValue));
        heir.RecalculateStatus();
        foreach (var state in heir.States.ToList())
        {
            // Nothing has hurt him meanwhile.
            if (state.NextBeat <= Clock.Now)
                state.NextBeat = Clock.Now + PeriodOf(state.Row);
            Run(heir, state);
        }
    }

    /// <summary>False when none is left.</summary>
    public bool TryUse(Actor holder, int stateIndex)
    {
        if (holder.States.Find(state => state.Row.Index == stateIndex && state.OutlivesDeath) is not { } stock)
            return false;
        if (--stock.Stacks > 0)
            holder.Host.Broadcast(new SC_ActorStateChange { actorId = holder.Id, info = stock.Describe(Clock.Now) });
        else
            Remove(holder, stock);
        return true;
    }

    /// <summary>Of all these states, the actor has those that are due and no others.</summary>
    public void Keep(Actor actor, IEnumerable<int> all, IEnumerable<int> due)
    {
        int[] wanted = [.. due];
        foreach (var state in actor.States.FindAll(state => all.Contains(state.Row.Index) && !wanted.Contains(state.Row.Index)))
            Remove(actor, state);
        foreach (var row in wanted.Except(actor.States.Select(state => state.Row.Index)).Select(index => Tables.Find<StateData>(index)).OfType<StateData>().ToList())
            Apply(actor, row, actor);
    }

    private bool IsWardedOff(Actor target, StateData row, Actor caster)
    {
        if (target.States.Exists(state => GivesImmunity(state.Row, row)))
        {
            target.Host.Broadcast(new SC_ActorStateImmune { actorId = target.Id });
            return true;
        }

        var resistance = target.GetValue(StatusTypes.BadConditionResistRate) - caster.GetValue(StatusTypes.BadConditionReinforceRate);
        if (row.BuffType != E_STATE_BUFF_TYPE.BAD || World.Random.NextSingle() >= resistance)
            return false;
        target.Host.Broadcast(new SC_ActorStateResist { actorId = target.Id });
        return true;
    }

    private static bool GivesImmunity(StateData held, StateData row)
    {
        int[] traits = [row.WorkCategory, (int)row.BuffType, row.Index, row.WorkClass];
        return held.WorkType == E_STATE_WORK.STATE_IMMUNE && traits.Index().Any(trait => trait.Item > 0 && trait.Item == held.GetWorkValue(trait.Index + 1));
    }

    /// <summary>Where a category allows one state at a time, the new one replaces any that is not stronger.</summary>
    private static bool TryMakeRoom(Actor target, StateData row)
    {
        if (FindRival(target, row) is not { } rival)
            return true;
        if (rival.Row.WorkCategoryLevel > row.WorkCategoryLevel)
            return false;
        Remove(target, rival);
        return true;
    }

    /// <summary>The target has a stronger state of the only one that the category allows.</summary>
    public static bool IsOutdone(Actor target, StateData row) => FindRival(target, row)?.Row.WorkCategoryLevel > row.WorkCategoryLevel;

    private static ActiveState? FindRival(Actor target, StateData row) =>
        row.WorkCategory == 0 || row.WorkCategoryDuplicateType != 0 ? null : target.States.Find(state => state.Row.WorkCategory == row.WorkCategory);

    private DateTime EndOf(StateData row, Actor target)
    {
        var shortening = row.BuffType == E_STATE_BUFF_TYPE.BAD ? Math.Min(target.GetValue(StatusTypes.BadConditionTimeRatio), 1) : 0;
        return row.WorkTime < 1 ? DateTime.MaxValue : Clock.Now.AddSeconds(row.WorkTime * (1 - shortening));
    }

    private (StatusTypes, float)[] StatChangesOf(StateData row) => row.WorkType != E_STATE_WORK.STATUS_ADD ? [] :
    [
        .. from pair in row.WorkValues.Chunk(2)
           let stat = Tables.Find<StatusData>(pair[0])
           where stat is not null && pair.Length == 2
           select ((StatusTypes)stat.StatusIndex, stat.FromRough(pair[1])),
    ];

    private void Add(Actor target, ActiveState state)
    {
        target.States.Add(state);
        target.Host.Broadcast(new SC_ActorStateAdd { actorId = target.Id, info = state.Describe(Clock.Now) });
        UpdateStatus(target, state);
        if (state.Row.WorkType is E_STATE_WORK.DOT_DAMAGE or E_STATE_WORK.DOT_HEAL)
            state.NextBeat = Clock.Now + PeriodOf(state.Row);
        else if (state.Row.WorkType == E_STATE_WORK.UNCONTROL_HORROR)
            state.NextBeat = Clock.Now;
        Run(target, state);
    }

    public static void Remove(Actor actor, ActiveState state)
    {
        actor.States.Remove(state);
        actor.Host.Broadcast(new SC_ActorStateDel { actorId = actor.Id, stateUid = state.Uid });
        UpdateStatus(actor, state);
    }

    private static void UpdateStatus(Actor actor, ActiveState changed)
    {
        if (changed.StatChanges.Length == 0)
            return;
        actor.RecalculateStatus();
        actor.Host.Broadcast(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
    }

    private static TimeSpan PeriodOf(StateData row) => TimeSpan.FromSeconds(Math.Max(row.GetWorkValue(0), 1));

    /// <summary>Does what is due, and comes back for the next beat or the end.</summary>
    private void Run(Actor holder, ActiveState state)
    {
        for (; IsHeld() && state.NextBeat <= Clock.Now && state.NextBeat <= state.End; state.NextBeat += PeriodOf(state.Row))
            Beat(holder, state);
        if (!IsHeld())
            return;

        var next = state.NextBeat < state.End ? state.NextBeat : state.End;
        if (state.End <= Clock.Now)
            Remove(holder, state);
        else if (next != DateTime.MaxValue)
            holder.Host.After(next - Clock.Now, () => Run(holder, state));

        bool IsHeld() => holder.Host.Find(holder.Id) == holder && holder.States.Contains(state);
    }

    /// <summary>The second work value is a percentage: of the caster's attack, or of the holder's health.</summary>
    private void Beat(Actor holder, ActiveState state)
    {
        var share = state.Row.GetWorkValue(1) / 100f;
        if (state.Row.WorkType == E_STATE_WORK.UNCONTROL_HORROR)
            Scatter(holder);
        else if (state.Row.WorkType == E_STATE_WORK.DOT_HEAL)
            Vitals.Heal(holder, (uint)(holder.MaxHealth * share));
        else
            World.Get<Vitals>().Hurt(holder, state.Caster, Absorb(holder, state.Caster.GetValue(StatusTypes.Attack) * share), isShown: false);
    }

    /// <summary>A frightened player runs anywhere: his client walks where it is sent, as far as he gets in a second.</summary>
    private void Scatter(Actor holder)
    {
        var heading = World.Random.NextSingle() * MathF.Tau;
        var way = new Vector3(MathF.Cos(heading), 0, MathF.Sin(heading)) * holder.GetValue(StatusTypes.MovingSpeed);
        (holder as PlayerActor)?.Send(new SC_ActorMove { actorId = holder.Id, pos = holder.Position, posTarget = (holder.Position.ToVector3() + way).ToPos3D() });
    }

    private bool ApplyByCheat(Player player, string[] arguments)
    {
        if (player.Actor is not { } actor || arguments is not [var index] || Tables.Find<StateData>(index.ToInt32()) is not { } row)
            return false;
        Apply(actor, row, actor);
        return true;
    }
}
