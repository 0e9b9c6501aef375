/*
 * Links a view to the StateController of an actor and moves that link when the actor changes or
 * appears late. OnEnable of each connector finds its actor or waits for a creation event, then
 * calls Connect, which leaves the former controller, subscribes to the events chosen by the flags
 * and hands over the whole list. After that the controller's events reach the listener directly.
 * OnDisable has to follow, or the controllers and managers go on calling the view.
 */
using Engine;
using StateSignal = XAction<StateController.StateInfo?, System.Collections.Generic.LinkedList<StateController.StateInfo>?>;

/// <summary>A view of an actor's states.</summary>
public interface IStateListner
{
    /// <param name="state">The one that changed; null when the whole list is new.</param>
    /// <param name="stateList">Null when there is nobody to show.</param>
    void OnStateChanged(StateController.StateInfo? state, LinkedList<StateController.StateInfo>? stateList);
}

/// <summary>
/// Keeps a view subscribed to the states of its actor, who may change or come later. The view enables and disables it with itself.
/// </summary>
public abstract class StateListConnector(IStateListner listener, StateListConnector.EventTypes eventType)
{
    /// <summary>
    /// Made once, so that Remove is given the same delegate that Add was given.
    /// </summary>
    private readonly StateSignal.Func m_tellListener = listener.OnStateChanged;

    /// <summary>
    /// The bit positions must match the order of the signals in ForEachEvent.
    /// </summary>
    [Flags]
    public enum EventTypes
    {
        None = 0,
        Add = 1,
        Remove = 2,
        Update = 4,
        CreateHandler = 8,
        DestroyHandler = 16,
        Default = 7,
    }

    public enum BuffListConnectorType
    {
        None = 0,
        Player = 1,
        FieldBoss = 2,
        CurrentTarget = 3,
        LivingObject = 4,
    }

    public IStateListner Listener { get; } = listener;

    /// <summary>What the view is subscribed to. It outlives its actor.</summary>
    protected StateController? Connected { get; private set; }

    /// <summary>
    /// Null for None and also for LivingObject, which needs an actor and is made by the other
    /// overload.
    /// </summary>
    public static StateListConnector? Create(IStateListner listener, BuffListConnectorType connectorType, EventTypes eventType) =>
        connectorType switch
        {
            BuffListConnectorType.Player => new StateListConnector_Player(listener, eventType),
            BuffListConnectorType.FieldBoss => new StateListConnector_FieldBoss(listener, eventType),
            BuffListConnectorType.CurrentTarget => new StateListConnector_CurrentTarget(listener, eventType),
            _ => null,
        };

    public static StateListConnector Create(IStateListner listener, LivingObject? actor, EventTypes eventType) =>
        new StateListConnector_LivingObject(listener, actor, eventType);

    public abstract void OnEnable();

    public virtual void OnDisable() => Disconnect();

    /// <summary>Leaves the one before, and hands the view the whole list.</summary>
    protected void Connect(LivingObject target)
    {
        var states = target.Controllers.StateController;
        // The same controller again means no second subscription, and the view is not told anew
        // either.
        if (states == Connected)
            return;

        // Must run while Connected still names the former controller, as that is the one it
        // unsubscribes from.
        Disconnect();
        Connected = states;
        ForEachEvent(states, static (signal, tell) => signal.Add(tell));
        // This is the controller's own list and not a copy, so a view may read it but must not
        // change it.
        Listener.OnStateChanged(null, states.StateInfoList);
    }

    protected void Disconnect()
    {
        if (Connected is { } states)
            ForEachEvent(states, static (signal, tell) => signal.Remove(tell));
        Connected = null;
    }

    private void ForEachEvent(StateController states, Action<StateSignal, StateSignal.Func> action)
    {
        // Bit 0 stands for the first signal, bit 4 for the last. Add and Update together are 5,
        // binary 101, and pick OnAddState and OnUpdateState.
        ReadOnlySpan<StateSignal> signals = [states.OnAddState, states.OnRemoveState, states.OnUpdateState, states.OnCreateHandler, states.OnDestroyHandler];
        for (var bit = 0; bit < signals.Length; bit++)
        {
            if (((int)eventType & (1 << bit)) != 0)
                action(signals[bit], m_tellListener);
        }
    }
}

public sealed class StateListConnector_LivingObject(IStateListner listener, LivingObject? target, StateListConnector.EventTypes eventType)
    : StateListConnector(listener, eventType)
{
    public override void OnEnable()
    {
        // Without an actor nothing is subscribed, and the view hears nothing.
        if (target.Exists())
            Connect(target);
    }
}

public sealed class StateListConnector_FieldBoss(IStateListner listener, StateListConnector.EventTypes eventType)
    : StateListConnector(listener, eventType)
{
    public override void OnEnable()
    {
        // Clears what an earlier OnEnable left, so that the wait for a monster is not subscribed
        // twice and Connect hands over the list again.
        OnDisable();
        if (FieldManager.instance.FieldBoss is var boss && boss.Exists())
            Connect(boss);
        else
            MonsterManager.instance.OnMonsterCreated.Add(OnMonsterCreated);
    }

    public override void OnDisable()
    {
        base.OnDisable();
        // The manager can be gone before the view is disabled, hence the check.
        if (MonsterManager.instance.Exists())
            MonsterManager.instance.OnMonsterCreated.Remove(OnMonsterCreated);
    }

    private void OnMonsterCreated(MonsterObject monster)
    {
        // OnEnable starts with OnDisable, which also ends this wait, and then finds the boss
        // present.
        if (monster == FieldManager.instance.FieldBoss)
            OnEnable();
    }
}

/// <summary>A connector that has nothing to do until the player's character exists.</summary>
public abstract class StateListConnector_AfterPlayer(IStateListner listener, StateListConnector.EventTypes eventType)
    : StateListConnector(listener, eventType)
{
    public override void OnEnable()
    {
        // In StateListConnector_CurrentTarget this call reaches the override there, which also
        // drops the subscriptions of that class.
        OnDisable();
        if (CharacterManager.instance.Player is var player && player.Exists())
            Follow(player);
        else
            CharacterManager.instance.OnCharacterCreated.Add(OnCharacterCreated);
    }

    public override void OnDisable()
    {
        base.OnDisable();
        if (CharacterManager.instance.Exists())
            CharacterManager.instance.OnCharacterCreated.Remove(OnCharacterCreated);
    }

    /// <summary>
    /// Called once the player exists, either straight from OnEnable or later from
    /// OnCharacterCreated.
    /// </summary>
    protected abstract void Follow(CharacterObject player);

    private void OnCharacterCreated(CharacterObject character)
    {
        if (character != CharacterManager.instance.Player)
            return;

        // The wait ends with the player's arrival; characters created later are of no interest.
        CharacterManager.instance.OnCharacterCreated.Remove(OnCharacterCreated);
        Follow(character);
    }
}

public sealed class StateListConnector_Player(IStateListner listener, StateListConnector.EventTypes eventType)
    : StateListConnector_AfterPlayer(listener, eventType)
{
    protected override void Follow(CharacterObject player) => Connect(player);
}

/// <summary>Follows the player's target, or the boss while the boss view shows one.</summary>
public sealed class StateListConnector_CurrentTarget(IStateListner listener, StateListConnector.EventTypes eventType)
    : StateListConnector_AfterPlayer(listener, eventType)
{
    private PlayerController? controller;
    /// <summary>
    /// What was last chosen for display, and the boss that overrides the player's target while it
    /// exists.
    /// </summary>
    private LivingObject? prevTarget, boss;
    /// <summary>
    /// Whether the last choice was an existing actor, so that the view is told to empty itself once
    /// and not at each further change to no target. It survives OnDisable, so a view enabled again
    /// without a target is still emptied.
    /// </summary>
    private bool visible;

    public override void OnEnable()
    {
        // Must come first: the base calls OnDisable, which would take away the subscriptions made
        // below.
        base.OnEnable();
        CharacterManager.instance.OnCharacterRemoved.Add(OnCharacterRemoved);
        UI_BossStatus.OnTargetChanged.Add(OnTargetBossChanged);
        // Fetches the boss already on show, and so makes the first choice of a target without
        // waiting for an event.
        OnTargetBossChanged(UI_BossStatus.ShownBoss);
    }

    public override void OnDisable()
    {
        base.OnDisable();
        if (controller.Exists())
            controller.AutoTargetChangedEvent.Remove(OnAutoTargetChanged);
        if (CharacterManager.instance.Exists())
            CharacterManager.instance.OnCharacterRemoved.Remove(OnCharacterRemoved);
        UI_BossStatus.OnTargetChanged.Remove(OnTargetBossChanged);
    }

    protected override void Follow(CharacterObject player)
    {
        // Null if the player has another kind of controller; then only the boss can be shown.
        controller = player.Controllers.BController as PlayerController;
        if (controller.Exists())
            controller.AutoTargetChangedEvent.Add(OnAutoTargetChanged);
    }

    private void OnAutoTargetChanged(LivingObject? current)
    {
        // With a wolf as target and a boss on show, the boss is taken, and changes of the player's
        // target have no visible effect until the boss goes.
        prevTarget = boss.Exists() ? boss : current;
        if (prevTarget.Exists())
            Connect(prevTarget);
        else if (visible)
            Hide();
        visible = prevTarget.Exists();
    }

    private void Hide()
    {
        Disconnect();
        Listener.OnStateChanged(null, null);
    }

    private void OnCharacterRemoved(CharacterObject character)
    {
        // Passing null drops the removed character; a boss on show still takes its place.
        if (character == prevTarget)
            OnAutoTargetChanged(null);
    }

    private void OnTargetBossChanged(LivingObject? target)
    {
        boss = target;
        // When the boss goes, the player's target has to be looked up again, a manual one before
        // the automatic one. Without a controller there is none.
        OnAutoTargetChanged(!controller.Exists() ? null : controller.IsManualTargetExist() ? controller.ManualTarget : controller.AutoTarget);
    }
}
