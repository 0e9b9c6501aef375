/*
 * Runs the objects on a map that a character uses for a time. Each map host holds its own list,
 * filled when the host opens. A use turns an ACTIVE object to INTERACTING, and when the time is
 * over Finish checks the user again, puts the object to rest and gives the rewards; death or
 * leaving the map makes it ACTIVE again. Every such step goes through Change, which tells the
 * whole host and outdates the timer of the step before.
 */
using static InteractableObjState;

namespace Server;

/// <summary>Chests and shrines: one player at a time uses one for a while, gets what it gives, and then it rests.</summary>
internal sealed class Interactables : Feature
{
    /// <summary>The last report of a player's position is a moment old.</summary>
    private const float ReachTolerance = 2.5f;

    protected override void Register()
    {
        OnInHost<CS_InteractableObjInteractStart>(Begin);
        When<HostOpened>(opened => Place(opened.Host));
        When<HostEntered>(entered => List(entered.Actor));
        When<HostLeft>(left => Interrupt(left.Actor));
        When<Died>(died => Interrupt(died.Victim));
    }

    private static List<Interactable> On(MapHost host) => host.State<List<Interactable>>();

    /// <summary>For one who has no player; false when it cannot be used now.</summary>
    public bool Use(CharacterActor user, int kind)
    {
        // Only the first object of this kind in the list is considered.
        if (On(user.Host).Find(thing => thing.Row.Index == kind) is not { State: ACTIVE } thing || !MayUse(user, thing))
            return false;
        BeginUse(thing, user);
        return true;
    }

    /// <summary>
    /// Asked at the beginning and again in Finish, so whoever has died or walked off meanwhile gets
    /// nothing. With an InteractRange of 3 the distance may be up to 5.5. For QuestGroup the values
    /// are ordered by realm: realm 2 reads the second one, and a missing one reads as 0. An unknown
    /// condition type refuses.
    /// </summary>
    private bool MayUse(CharacterActor player, Interactable thing) =>
        !player.IsDead && player.Position.DistanceTo(thing.Place.Position.ToPos3D()) <= thing.Row.InteractRange + ReachTolerance &&
        thing.Row.InteractConditionType switch
        {
            InteractConditionTypes.Anyone => true,
            InteractConditionTypes.Realm => thing.Row.InteractConditionValues is [var realm, ..] && realm == (int)player.Realm,
            InteractConditionTypes.GuildMember => World.Get<Guilds>().Of(player.Character) is not null,
            InteractConditionTypes.QuestGroup =>
                World.Get<Quests>().HasCompleted(player.Character, thing.Row.InteractConditionValues.ElementAtOrDefault((int)player.Realm - 1)),
            InteractConditionTypes.SiegeCommander => player.Host.Rules.MayTakeThrone(player),
            _ => false,
        };

    private void Place(MapHost host)
    {
        foreach (var (place, row) in Tables.Placed<InteractableObjectData>(host.Map, MapObjectData.DataType.InteractableObject))
            On(host).Add(new(host, place, row));
    }

    private void List(PlayerActor player)
    {
        // A map without such objects sends no list at all.
        if (On(player.Host) is [_, ..] things)
            player.Send(new SC_InteractableObjList { objInfoList = [.. things.Select(Describe)] });
    }

    private void Begin(PlayerActor player, CS_InteractableObjInteractStart request)
    {
        var things = On(player.Host);
        var thing = things.Find(thing => thing.Index == request.fieldObjIndex);
        // The last condition keeps a player from using two objects at once.
        var isAllowed = thing is { State: ACTIVE } && MayUse(player, thing) && !things.Exists(other => other.User == player);
        // A refusal is answered too. The answer goes out before BeginUse broadcasts the new state.
        player.Send(new SC_InteractableObjInteractStart { fieldObjIndex = request.fieldObjIndex, result = isAllowed ? E_RESULT.SUCCESSED : E_RESULT.FAILED });
        if (isAllowed)
            BeginUse(thing!, player);
    }

    private void BeginUse(Interactable thing, CharacterActor user) => Change(thing, INTERACTING, thing.Row.InteractTime, user, then: () => Finish(thing, user));

    private void Finish(Interactable thing, CharacterActor user)
    {
        var row = thing.Row;
        if (!MayUse(user, thing))
        {
            // This also clears the user, so the object is free for the next one.
            Change(thing, ACTIVE);
            return;
        }

        // What nobody got is still in it.
        World.OnRollback(() => Change(thing, ACTIVE));
        // A CoolTime of 30000 lets it rest for 30 seconds. With 0 it is used up, as no timer is
        // set to bring it back.
        if (row.CoolTime > 0)
            Change(thing, WAIT_FOR_REACTIVATE, row.CoolTime, then: () => Change(thing, ACTIVE));
        else
            Change(thing, DEACTIVATED);
        // The rules of the host hear of every finished use, also by one who has no player; the
        // rewards below are for players only.
        thing.Host.Rules.OnUsed(user, row);
        if (user is not PlayerActor player)
            return;
        // A row without a package asks for an amount of 0, otherwise for one package.
        World.Get<KillRewards>().Give(player, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.PACKAGE, row.RewardPackage == 0 ? 0 : 1, row.RewardPackage));
        if (Tables.Find<StateData>(row.StateIndex) is { } state)
            World.Get<States>().Apply(player, state, player);
        World.Raise(new Deed(player.Character, DeedKind.Interacted, row.Index));
    }

    private void Interrupt(Actor actor)
    {
        // User is set only during a use, so a resting object is not woken here. The change also
        // makes the pending Finish lapse.
        if (On(actor.Host).Find(thing => thing.User == actor) is { } used)
            Change(used, ACTIVE);
    }

    /// <param name="then">Runs when the time is over, unless the state has changed again.</param>
    private void Change(Interactable thing, InteractableObjState state, int milliseconds = 0, CharacterActor? user = null, Action? then = null)
    {
        (thing.State, thing.User, thing.Until) = (state, user, Clock.Now.AddMilliseconds(milliseconds));
        // Describe reads the state, the user and the end time, so they must be set before this.
        thing.Host.Broadcast(new SC_InteractableObjStatusChange { objInfo = Describe(thing) });
        // If a use begins as change 5 and is interrupted, the count is 6; the timer then finds 6
        // instead of its 5 and does nothing.
        var change = ++thing.Changes;
        if (then is null)
            return;

        thing.Host.After(TimeSpan.FromMilliseconds(milliseconds), () =>
        {
            if (thing.Changes == change)
                then();
        });
    }

    /// <summary>
    /// The time is what remains, not the whole: two seconds into a use of five, a newcomer reads
    /// 3000. Once it is over, or for a state without a time, it is 0.
    /// </summary>
    private InteractableObjInfo Describe(Interactable thing) => new()
    {
        fieldObjIndex = (uint)thing.Index,
        state = thing.State,
        stateDurationMsec = (int)Math.Max(0, (thing.Until - Clock.Now).TotalMilliseconds),
        interactPlayerActorId = thing.User?.Id ?? 0,
    };

    private sealed record Interactable(MapHost Host, MapObjectData Place, InteractableObjectData Row)
    {
        /// <summary>
        /// The number by which client and server name the object in their messages.
        /// </summary>
        public int Index => Host.IndexOf(Place.ID);
        public InteractableObjState State { get; set; }
        public CharacterActor? User { get; set; }
        public DateTime Until { get; set; }
        /// <summary>
        /// Only ever counts up. Timers are not cancelled but compare this with the value that they
        /// remember.
        /// </summary>
        public int Changes { get; set; }
    }
}
