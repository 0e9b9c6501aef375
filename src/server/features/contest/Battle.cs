namespace Server;

/// <summary>One side of a battle: those who were invited to it, and their score.</summary>
/// <param name="Team">What clients call it, whatever realm its fighters are of.</param>
/// <param name="Key">Of its squad: friend and foe hang on it.</param>
internal sealed record Side(E_REALM Team, long Key, List<Character> Fighters)
{
    /// <summary>Of the round.</summary>
    public int Score { get; set; }
    public int RoundsWon { get; set; }

    public bool Has(Character character) => Fighters.Any(fighter => fighter.Number == character.Number);
}

/// <summary>
/// A contest of sides against each other. Residents stand in for players who are missing. A side that nobody is left of loses;
/// one who has lost his connection has a moment to come back.
/// </summary>
internal abstract class Battle(IReadOnlyList<Side> sides) : Contest
{
    /// <summary>By character who has left, the resident who took his place.</summary>
    private readonly Dictionary<long, StandIn> substitutes = [];

    public IReadOnlyList<Side> Sides => sides;

    protected abstract E_SQUAD_TYPE SquadType { get; }

    /// <summary>Blows count now.</summary>
    protected abstract bool IsFighting { get; }

    private ILookup<int, MapObjectData> StartPlaces => field ??= World.Tables.Rows<MapObjectData>(Host.Map)
        .Where(place => place.MapObjectType == MapObjectData.DataType.PartySpawnPos).OrderBy(place => place.ID).ToLookup(place => place.ObjectID);

    public Side SideOf(Character character) => sides.First(side => side.Has(character));

    /// <summary>The fighters who are there, stand-ins too.</summary>
    public IEnumerable<CharacterActor> FightersOf(Side side) => Host.Actors.OfType<CharacterActor>().Where(actor => side.Has(actor.Character));

    public override bool AreEnemies(Actor one, Actor other) => IsFighting && one.Squad.Key != other.Squad.Key;

    /// <summary>The map's start places are numbered by the side; each fighter has his own.</summary>
    public override Pos3D CampOf(PlayerActor actor) => PlaceOf(actor.Character);

    public override Pos3D RevivePointOf(PlayerActor actor) => PlaceOf(actor.Character);

    public Pos3D PlaceOf(Character character)
    {
        var side = SideOf(character);
        var places = StartPlaces[(int)side.Team].ToList();
        return places[side.Fighters.Index().First(fighter => fighter.Item.Number == character.Number).Index % places.Count].Position.ToPos3D();
    }

    public override void OnEntered(PlayerActor actor)
    {
        if (substitutes.Remove(actor.Character.Number, out var substitute))
            substitute.Dismiss();
        actor.JoinSquad(SquadType, SideOf(actor.Character).Key);
        StandIn.Meet(actor);
        base.OnEntered(actor);
        if (actor.IsDead)
            StandUpLater(actor);
    }

    public override void OnLeft(PlayerActor actor)
    {
        StandIn.Part(actor);
        base.OnLeft(actor);
    }

    /// <summary>Who is still invited would find it empty. If nobody has come yet, it can begin later.</summary>
    public override void OnClosed()
    {
        if (State != RunState.Waiting)
            End(RunEnd.GivenUp);
    }

    /// <summary>He has cancelled before he came, and has no part in it.</summary>
    /// <param name="heir">A resident who comes in his place; null when none is free.</param>
    public virtual void Excuse(Character character, Character? heir)
    {
        var side = SideOf(character);
        var place = side.Fighters.FindIndex(fighter => fighter.Number == character.Number);
        side.Fighters.RemoveAt(place);
        if (heir is null)
            return;

        side.Fighters.Insert(place, heir);
        if (Phase != FIELD_STATE.IDLE && State != RunState.Over)
            Seat(heir, side);
    }

    /// <summary>Once, also when he is back in the game later.</summary>
    public override void CountOut(Character character)
    {
        var isGone = FiguresOf(character).StaysUntil == default;
        base.CountOut(character);
        if (isGone || State == RunState.Over)
            return;

        OnDeserted(character);
        var side = SideOf(character);
        if (IsDeserted(side))
            OnAbandoned(side);
    }

    public override void OnDied(CharacterActor fighter)
    {
        base.OnDied(fighter);
        StandUpLater(fighter);
    }

    /// <summary>Numbers of the areas in which those of a side are a squad. Friend and foe must not hang on the squad then.</summary>
    protected virtual int[] SquadAreas => [];

    /// <param name="area">0 outside of all.</param>
    public void JoinSquadOf(CharacterActor fighter, E_SQUAD_TYPE type, long area)
    {
        var key = SideOf(fighter.Character).Key + (area << 48);
        if (type == SquadType && fighter.Squad.Key != key && (area == 0 || SquadAreas.Contains(Host.IndexOf((int)area))))
            fighter.JoinSquad(type, key);
    }

    /// <summary>Players join the squad of the area that they enter; of residents nobody tells where they are.</summary>
    protected void GroupResidents()
    {
        // A squad that changes opens its list, over the result.
        if (State == RunState.Over)
            return;

        foreach (var fighter in Host.Actors.OfType<StandIn>())
        {
            var area = World.Tables.Rows<AreaData>(Host.Map).MinBy(area => fighter.Position.DistanceTo(area.Position.ToPos3D()))!;
            JoinSquadOf(fighter, SquadType, SquadAreas.Contains(Host.IndexOf(area.ID)) ? area.ID : 0);
        }
    }

    /// <summary>The guild that has hired a resident; null for one who fights for his own.</summary>
    protected virtual Guild? EmployerOf(Character resident) => null;

    /// <summary>A player has left for good.</summary>
    protected virtual void OnDeserted(Character fighter)
    {
    }

    /// <summary>Nobody of the side is left. The others may fight on.</summary>
    protected virtual void OnAbandoned(Side side)
    {
    }

    /// <summary>Puts the residents on the host who stand in for players.</summary>
    protected void SeatResidents()
    {
        foreach (var side in sides)
        {
            foreach (var resident in side.Fighters.Where(fighter => Residents.Includes(World, fighter)))
                Seat(resident, side);
        }
    }

    /// <summary>A resident of his realm who is about as strong fights on in his place, unless he comes back.</summary>
    protected void Replace(Character leaver)
    {
        var side = SideOf(leaver);
        if (World.Get<Residents>().Free(World.Get<Stats>().StrengthOf(leaver), leaver.Realm).FirstOrDefault() is not { } heir)
            return;

        side.Fighters[side.Fighters.FindIndex(fighter => fighter.Number == leaver.Number)] = heir;
        side.Fighters.Add(leaver);
        substitutes[leaver.Number] = Seat(heir, side);
    }

    /// <summary>Nobody of the side is there, or may still come back.</summary>
    protected bool IsDeserted(Side side) => !FightersOf(side).Any() && !side.Fighters.Any(fighter => Awaited.ContainsKey(fighter.Number));

    /// <summary>Everybody stands at his place again, alive and whole, also who comes back later.</summary>
    protected void LineUp()
    {
        foreach (var fighter in sides.SelectMany(FightersOf).ToList())
            StandUp(fighter);
        foreach (var absent in Awaited.Values)
        {
            absent.Cooldowns.Clear();
            FiguresOf(absent.Character).Left = (PlaceOf(absent.Character), absent.MaxHealth);
        }
    }

    /// <summary>It is over. Nobody reads the result under an offer to stand up for a price.</summary>
    protected void RaiseFallen()
    {
        foreach (var fallen in sides.SelectMany(FightersOf).Where(static fighter => fighter.IsDead).ToList())
            StandUp(fallen);
    }

    /// <summary>He is at his place again, alive and whole.</summary>
    protected void StandUp(CharacterActor fighter)
    {
        if (fighter is StandIn { IsDead: true } standIn)
        {
            standIn.StandUp(PlaceOf(fighter.Character));
            return;
        }

        var wasDead = fighter.IsDead;
        (fighter.Position, fighter.Health) = (PlaceOf(fighter.Character), fighter.MaxHealth);
        fighter.Cooldowns.Clear();
        Host.Broadcast(wasDead
            ? new SC_CharacterResurrectHost { charNo = fighter.Character.Number, currentHP = fighter.Health, currentPos = fighter.Position, isRegionCleared = true }
            : new SC_ActorWarp { actorId = fighter.Id, warpedPos = fighter.Position });
        if (fighter is not PlayerActor player)
            return;

        World.Get<Equipment>().TellCooldowns(player);
        if (wasDead)
            World.Raise(new Revived(player, ResurrectCostType.NONE));
    }

    /// <summary>Unless he has found another way back meanwhile.</summary>
    private void StandUpLater(CharacterActor fighter)
    {
        if (SecondsToStandUp(fighter) is not (> 0 and var seconds))
            return;

        var revived = (fighter as PlayerActor)?.Revivals.Last;
        Host.After(TimeSpan.FromSeconds(seconds), () =>
        {
            if (!fighter.IsDead || Host.Find(fighter.Id) != fighter || (fighter as PlayerActor)?.Revivals.Last != revived || SecondsToStandUp(fighter) == 0)
                return;
            if (fighter is PlayerActor player)
                World.Get<Revival>().StandUp(player, ResurrectPos.CAMP, ResurrectCostType.NONE);
            else
                StandUp(fighter);
        });
    }

    private StandIn Seat(Character resident, Side side)
    {
        var standIn = Host.Add(new StandIn(Host, resident) { Position = PlaceOf(resident), Employer = EmployerOf(resident) });
        standIn.Health = standIn.MaxHealth;
        standIn.Obey(Host.Players.FirstOrDefault());
        standIn.JoinSquad(SquadType, side.Key);
        return standIn;
    }
}
