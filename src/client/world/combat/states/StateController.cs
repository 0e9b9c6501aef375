/*
 * Keeps the states on one actor in step with what the server reports, and passes each change on to
 * handlers, listeners and effects. The public methods that add or remove states end in the private
 * Add and Remove, which change the list and the handler counts together and raise the events.
 * UpdateImmunity then rebuilds the immunities from the whole list, so a listener that asks for
 * them during an event still gets those from before the change. OnDamage and the query by work
 * type go to the handlers, the other queries to the list or the immunity sets.
 */
using Engine;
using StateEvent = XAction<StateController.StateInfo?, System.Collections.Generic.LinkedList<StateController.StateInfo>?>;

/// <summary>The states that the server has put on an actor. The client ends none by itself, however long it has run.</summary>
public sealed partial class StateController(ControllerCollection parent)
{
    /// <summary>A refresh that lengthens a state by more seconds than this shows as a new application.</summary>
    private const double ReplayThreshold = 1;

    private readonly ControllerCollection m_Parent = parent;
    /// <summary>
    /// Counts by work type the states that StateInfoList holds. Change both only through Add and
    /// Remove, or a lock could outlast its state.
    /// </summary>
    private readonly StateHandlerCollection m_stateHandlerCollection = new();
    /// <summary>
    /// Derived from the list by UpdateImmunity, and holding only values above 0.
    /// </summary>
    private readonly HashSet<int> immuneBuffTypes = [], immuneCategories = [], immuneClasses = [], immuneIndices = [];
    private UserTypes immuneTargetType;

    /// <summary>In the order of their arrival.</summary>
    public LinkedList<StateInfo> StateInfoList { get; } = [];

    public StateEvent OnAddState { get; } = new();
    public StateEvent OnRemoveState { get; } = new();
    public StateEvent OnUpdateState { get; } = new();

    /// <summary>The first state of a work type has come; it is not in the list yet.</summary>
    public StateEvent OnCreateHandler { get; } = new();

    /// <summary>The last state of a work type has gone.</summary>
    public StateEvent OnDestroyHandler { get; } = new();

    /// <summary>
    /// Without global:: the name StateInfo would mean the nested class, not the server's record.
    /// Its expireMsec is taken as the time left from now.
    /// </summary>
    public void AddState(global::StateInfo record) => AddState(record.spellUid, record.spellIndex, record.expireMsec, record.stackCount);

    /// <summary>
    /// Does not look whether the uid is already held; UpdateOrAddState is for records that may be
    /// either new or known.
    /// </summary>
    public void AddState(uint uid, uint stateIndex, uint remainTime_ms, byte stackCount)
    {
        Add(uid, stateIndex, remainTime_ms, stackCount, announce: true);
        UpdateImmunity();
    }

    public void UpdateState(global::StateInfo record) =>
        UpdateState(record.spellUid, record.spellIndex, record.expireMsec, record.stackCount);

    public void UpdateState(uint uid, uint stateIndex, uint remainTime_ms, byte stackCount)
    {
        // A uid that is not held is ignored, not added.
        if (FindStateListNode(uid)?.Value is not { } state)
            return;

        var expiry = DeviceClock.Now.AddMilliseconds(remainTime_ms);
        // Compares with the old values, so it must come before they are overwritten. With 3 s
        // left, a refresh to 10 s gains 7 s and replays; one to 3.5 s gains 0.5 s and stays quiet
        // unless the stack grew or ReleaseAction is below 1. A shortened time gives a negative
        // difference.
        if (state.StateData.ReleaseAction < 1 || state.StackCount < stackCount ||
            (expiry - state.ExpireTime).TotalSeconds > ReplayThreshold)
        {
            state.CreateEffect();
            Announce(state);
        }
        (state.ExpireTime, state.StackCount) = (expiry, stackCount);
        // Raised after the new time and stack are stored, so that listeners read those. The
        // immunities need no rebuild, because the state keeps its row.
        OnUpdateState.DoEach(state, StateInfoList);
    }

    public void UpdateOrAddState(global::StateInfo record)
    {
        if (FindStateListNode(record.spellUid) is null)
            AddState(record);
        else
            UpdateState(record);
    }

    public void RemoveState(uint uid)
    {
        if (FindStateListNode(uid) is { } node)
            Remove(node);
        UpdateImmunity();
    }

    /// <summary>Takes the states of an actor that has come into sight in place of those held.</summary>
    public void ClearBuff(ActorInfo actorInfo)
    {
        // The old states leave through Remove with their events and effects. The new ones raise
        // OnAddState and play effects as well, but are not announced as fresh applications.
        Clear();
        foreach (var record in actorInfo.StateList ?? [])
            Add(record.spellUid, record.spellIndex, record.expireMsec, record.stackCount, announce: false);
        UpdateImmunity();
    }

    public void Clear()
    {
        // Takes the first node anew each time, since Remove unlinks it and a foreach over the list
        // would throw.
        while (StateInfoList.First is { } node)
            Remove(node);
        UpdateImmunity();
    }

    public void ResetEffects()
    {
        // CreateEffect stops the held effect before it starts another, so nothing is doubled.
        foreach (var state in StateInfoList)
            state.CreateEffect();
    }

    /// <summary>
    /// Returns the node and not the state, so that Remove can unlink it without a second search;
    /// null if the uid is not held.
    /// </summary>
    public LinkedListNode<StateInfo>? FindStateListNode(uint uid)
    {
        var node = StateInfoList.First;
        while (node is not null && node.Value.Uid != uid)
            node = node.Next;
        return node;
    }

    /// <summary>
    /// Asks the handlers, so it is already true during OnCreateHandler, and still true during
    /// OnRemoveState when the last state of the type goes.
    /// </summary>
    public bool Contains(E_STATE_WORK workType) => m_stateHandlerCollection.Find(workType) is not null;

    /// <summary>Whether a state meets any one of the criteria that are not 0.</summary>
    public bool Contains(int category, int buffType, int index)
    {
        foreach (var state in StateInfoList)
        {
            if (state.StateData.Matches(category, buffType, index))
                return true;
        }
        return false;
    }

    /// <summary>
    /// One match is enough. As the sets hold no 0, a caller can pass 0 for a criterion that does
    /// not apply.
    /// </summary>
    public bool IsImmuneBy(int category, int immuneBuffType, int stateIndex, int classIndex) =>
        immuneCategories.Contains(category) || immuneBuffTypes.Contains(immuneBuffType) ||
        immuneIndices.Contains(stateIndex) || immuneClasses.Contains(classIndex);

    public bool IsImmuneBy(UserTypes attacker) => (attacker & immuneTargetType) > 0;

    /// <summary>Lets the states change an incoming blow.</summary>
    public void OnDamage(ref float damage, LivingObject? attacker) => m_stateHandlerCollection.OnDamage(ref damage, attacker);

    private void Add(uint uid, uint stateIndex, uint remainTime_ms, byte stackCount, bool announce)
    {
        // A state without a row leaves no trace, so later updates and removals of its uid find
        // nothing.
        if (StateDataTable.instance.GetItemFromPool((int)stateIndex) is not { } row)
            return;

        var state = new StateInfo(uid, row, remainTime_ms, stackCount, m_Parent.Owner);
        // The handler comes before the list entry, so the locks are in place when the events are
        // raised.
        if (m_stateHandlerCollection.Add(state, m_Parent.Owner))
            OnCreateHandler.DoEach(state, StateInfoList);
        StateInfoList.AddLast(state);
        if (announce)
            Announce(state);
        OnAddState.DoEach(state, StateInfoList);
        state.CreateEffect();
    }

    private void Remove(LinkedListNode<StateInfo> node)
    {
        var state = node.Value;
        // Unlinked first, so that the listeners of OnRemoveState get the list without it; the
        // handler and its locks go last.
        StateInfoList.Remove(node);
        state.RemoveEffect();
        OnRemoveState.DoEach(state, StateInfoList);
        if (m_stateHandlerCollection.Remove(state))
            OnDestroyHandler.DoEach(state, StateInfoList);
    }

    private void Announce(StateInfo state) => CharacterManager.instance.CallOnStateAdded(state.StateData, m_Parent.Owner);

    /// <summary>
    /// Rebuilds everything instead of taking out one state's share: if two states grant immunity to
    /// category 5, the end of one must leave the 5 in place.
    /// </summary>
    private void UpdateImmunity()
    {
        // The order is that of the work values: position 1 feeds the first set, position 4 the
        // last.
        ReadOnlySpan<HashSet<int>> byWorkValue = [immuneCategories, immuneBuffTypes, immuneIndices, immuneClasses];
        immuneTargetType = UserTypes.None;
        foreach (var set in byWorkValue)
            set.Clear();

        foreach (var state in StateInfoList)
        {
            var row = state.StateData;
            immuneTargetType |= row.WorkType switch
            {
                E_STATE_WORK.INVINCIBLE or E_STATE_WORK.INVINCIBLE_EVENT => UserTypes.All,
                E_STATE_WORK.INVINCIBLE_PK => UserTypes.User,
                _ => UserTypes.None,
            };
            // For "0/5/0/12/0", category 5 and state index 12 become immune; the zeros at
            // positions 2 and 4 add nothing, and position 0 is not read.
            for (var i = 0; row.WorkType == E_STATE_WORK.STATE_IMMUNE && i < byWorkValue.Length; i++)
            {
                if (row.GetWorkValue(i + 1) is > 0 and var value)
                    byWorkValue[i].Add(value);
            }
        }
    }

    /// <summary>One state on one actor.</summary>
    public sealed class StateInfo(uint uid, StateData stateData, uint remainTime_ms, byte stackCount, LivingObject owner)
    {
        /// <summary>
        /// Only the requests of the hold effect, which RemoveEffect needs to stop it. The start
        /// effects are not kept and run out by themselves.
        /// </summary>
        private readonly List<EffectObjectRequest> m_requestedEffectList = [];

        public uint Uid { get; } = uid;
        public StateData StateData { get; } = stateData;
        /// <summary>
        /// The server's time span becomes a point on the device clock, so the time left can be read
        /// at any moment without a further message.
        /// </summary>
        public DateTime ExpireTime { get; set; } = DeviceClock.Now.AddMilliseconds(remainTime_ms);
        public byte StackCount { get; set; } = stackCount;

        /// <summary>Negative once the time has passed.</summary>
        public float RemainTime_s => (float)(ExpireTime - DeviceClock.Now).TotalSeconds;

        public void CreateEffect()
        {
            RemoveEffect();
            Play(StateData.StartEffectIndex1, null);
            Play(StateData.StartEffectIndex2, null);
            Play(StateData.HoldEffectIndex, m_requestedEffectList);
        }

        public void RemoveEffect()
        {
            // The manager may be gone already, for instance while the game shuts down; the
            // requests are forgotten all the same.
            if (m_requestedEffectList.Count > 0 && EffectManager.instance.Exists())
                EffectManager.instance.StopEmittingAndRemove(m_requestedEffectList, owner);
            m_requestedEffectList.Clear();
        }

        /// <param name="held">Takes the requests of an effect that stays until it is removed.</param>
        private void Play(int expressionIndex, List<EffectObjectRequest>? held)
        {
            if (EffectManager.instance.Exists() && EffectExpressionDataTable.instance.Get(expressionIndex) is { } expression)
                EffectManager.instance.CreateEffect(
                    expression, owner, owner, null, LOAD_PRIORITY.IMMEDIATELY, ensureCreation: held is not null, held);
        }
    }
}
