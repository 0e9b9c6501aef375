using static E_REALM;

namespace Server;

/// <summary>What brings points in one type of conflict.</summary>
internal abstract class ConflictRules(RealmFight conflict)
{
    private const float DefaultReach = 5;

    public abstract E_REWARD_WHY Why { get; }

    public abstract int PointsPerKill { get; }

    /// <summary>Where those stand who fill the ranks.</summary>
    public abstract IReadOnlyList<Pos3D> Posts { get; }

    protected RealmFight Conflict => conflict;

    public static ConflictRules Of(RealmFight conflict) => conflict.Row.Type switch
    {
        E_FIELD_CONFLICT.AREA_CONQUEST => new GroundRules(conflict),
        E_FIELD_CONFLICT.BASE_CONQUEST or E_FIELD_CONFLICT.BASE_CONQUEST2 or E_FIELD_CONFLICT.HOLY_WAR => new BaseRules(conflict),
        _ => new KillRules(conflict),
    };

    /// <summary>A second has passed.</summary>
    public virtual void Pass() { }

    public virtual BaseConquestStat[] DescribeBases() => [];

    /// <summary>More fighters of Tarsk than of Hollin on the ground; below 0 the other way round.</summary>
    protected int BalanceOn(ConquestGround ground) => conflict.Fighters.Where(ground.Holds).Sum(fighter => fighter.Realm == TARSK ? 1 : -1);

    protected void Add(E_REALM realm, int points) => conflict.Points[(int)realm] += points;

    /// <summary>The third argument of an area says how far it reaches from its centre: "1//4".</summary>
    protected List<ConquestGround> GroundsOf(AreaTypes type) =>
        [.. conflict.Host.World.Tables.Rows<AreaData>(conflict.Host.Map).Where(area => area.Type == type).Select(static area => new ConquestGround(area, ReachOf(area)))];

    private static float ReachOf(AreaData area) =>
        area.CustomArg.Split('/') is [_, _, var metres, ..] && float.TryParse(metres, System.Globalization.CultureInfo.InvariantCulture, out var value) ? value : DefaultReach;
}

/// <summary>The realm with more people on the ground gets points for each of them that the other lacks.</summary>
internal sealed class GroundRules : ConflictRules
{
    private readonly List<ConquestGround> grounds;

    public GroundRules(RealmFight conflict) : base(conflict) => grounds = GroundsOf(AreaTypes.A_Conquest);

    public override E_REWARD_WHY Why => E_REWARD_WHY.AREA_CONQUEST;
    public override int PointsPerKill => 5;
    public override IReadOnlyList<Pos3D> Posts => [.. grounds.Select(static ground => ground.Centre)];

    public override void Pass()
    {
        foreach (var balance in grounds.Select(BalanceOn))
            Add(balance > 0 ? TARSK : HOLLIN, Math.Abs(balance));
    }
}

/// <summary>A base turns towards the realm with more people there, second by second, and pays whoever holds it.</summary>
internal sealed class BaseRules : ConflictRules
{
    private const int Second = 1000, DefaultSeconds = 5;

    private readonly List<Base> bases;
    private readonly int full;

    public BaseRules(RealmFight conflict) : base(conflict)
    {
        full = (int)((conflict.Row.GetArg(0) ?? DefaultSeconds) * Second);
        bases = [.. GroundsOf(AreaTypes.B_Conquest).Select(static ground => new Base(ground))];

        // The middle one is as far from either camp.
        if (conflict.Row.Type == E_FIELD_CONFLICT.BASE_CONQUEST2)
            bases = [bases[bases.Count / 2]];
    }

    public override E_REWARD_WHY Why => E_REWARD_WHY.BASE_CONQUEST;
    public override int PointsPerKill => 5;
    public override IReadOnlyList<Pos3D> Posts => [.. bases.Select(static place => place.Ground.Centre)];

    public override void Pass()
    {
        foreach (var place in bases)
        {
            var balance = BalanceOn(place.Ground);
            place.Progress = Math.Clamp(place.Progress + Math.Sign(balance) * Second, -full, full);
            if (Math.Abs(place.Progress) == full)
                place.Owner = place.Progress > 0 ? TARSK : HOLLIN;
            else if (place.Owner == TARSK ? place.Progress <= 0 : place.Progress >= 0)
                place.Owner = NEUTRAL;
            if (place.Owner != NEUTRAL)
                Add(place.Owner, 1);
            Areas.Change(Conflict.Host, place.Ground.Area, place.Owner, E_REGION_STATE.BATTLE);
        }
    }

    public override BaseConquestStat[] DescribeBases() =>
        [.. bases.Select(place => new BaseConquestStat { areaIndex = Conflict.Host.IndexOf(place.Ground.Area), ownRealm = place.Owner, progress = place.Progress })];

    private sealed class Base(ConquestGround ground)
    {
        public ConquestGround Ground => ground;
        public E_REALM Owner { get; set; } = NEUTRAL;

        /// <summary>Thousandths of a second, above 0 for Tarsk.</summary>
        public int Progress { get; set; }
    }
}

/// <summary>Only kills count.</summary>
internal sealed class KillRules(RealmFight conflict) : ConflictRules(conflict)
{
    public override E_REWARD_WHY Why => E_REWARD_WHY.DEATH_MATCH;
    public override int PointsPerKill => 1;
    public override IReadOnlyList<Pos3D> Posts => [.. GroundsOf(AreaTypes.B_Conquest).Select(static ground => ground.Centre)];
}
