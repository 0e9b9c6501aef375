/*
 * Sorts an actor's states into two lists for the views: ordinary icons and channel buffs. A
 * connector supplies the states through OnStateChanged, which rebuilds both lists from scratch and
 * then raises OnStateChangedEvent. The connector is active while this component is enabled, and
 * Connect swaps it for one that follows a given actor.
 */
using Engine;
using State = StateController.StateInfo;

/// <summary>Follows an actor's states and keeps those that a list of icons shows.</summary>
public sealed class PlayerStateViewInfo : Component, IStateListner
{
    /// <summary>Of such states only the strongest of a category is shown.</summary>
    private const int Exclusive = 1;

    /// <summary>
    /// The state that holds each work category at the moment. It has meaning only within one
    /// rebuild.
    /// </summary>
    private readonly Dictionary<int, State> m_TempDuplicateStates = [];
    private StateListConnector? connector;

    /// <summary>Whom it follows until <see cref="Connect"/> names an actor.</summary>
    public StateListConnector.BuffListConnectorType connectorType;

    public List<State> VisibleStateInfoList { get; } = [];
    public List<State> ChannelBuffStateInfoList { get; } = [];
    public XAction OnStateChangedEvent { get; } = new();
    public bool Empty => VisibleStateInfoList.Count == 0;

    public static bool IsChannelBuff(int index) => ChannelBuffDataTable.instance.FindDataByBuffIndex(index) is not null;

    public void Connect(LivingObject? livingObject)
    {
        // The old connector is switched off before it is replaced, or two actors would feed the
        // same lists.
        connector?.OnDisable();
        connector = StateListConnector.Create(this, livingObject, StateListConnector.EventTypes.Default);
        connector.OnEnable();
    }

    public void OnStateChanged(State? state, LinkedList<State>? stateList)
    {
        // A null list leaves everything empty. The event comes last, so listeners read finished
        // lists.
        VisibleStateInfoList.Clear();
        ChannelBuffStateInfoList.Clear();
        m_TempDuplicateStates.Clear();
        for (var node = stateList?.First; node is not null; node = node.Next)
            Add(node.Value);
        OnStateChangedEvent.DoEach();
    }

    public void SetStateInfoChannelBuff(State info)
    {
        // A channel buff is listed once per index; the first one found stays.
        foreach (var listed in ChannelBuffStateInfoList)
        {
            if (listed.StateData.Index == info.StateData.Index)
                return;
        }
        ChannelBuffStateInfoList.Add(info);
    }

    protected override void WhenEnabled()
    {
        // A connector made by Connect is kept, so connectorType counts only when there is none
        // yet.
        connector ??= StateListConnector.Create(this, connectorType, StateListConnector.EventTypes.Default);
        connector?.OnEnable();
    }

    protected override void WhenDisabled() => connector?.OnDisable();

    private void Add(State state)
    {
        // A state without an icon is left out before the contest, so it cannot push a visible one
        // out of its category.
        if (state.StateData.IconName.Length == 0)
            return;

        if (IsChannelBuff(state.StateData.Index))
            SetStateInfoChannelBuff(state);
        else if (state.StateData.WorkCategoryDuplicateType != Exclusive || TakeCategory(state))
            VisibleStateInfoList.Add(state);
    }

    /// <summary>Pushes a weaker state of the same category out; of equal ones the first stays.</summary>
    private bool TakeCategory(State state)
    {
        // With level 2 held, a state of level 3 removes it and goes to the end of the list;
        // another of level 3 is then refused.
        if (m_TempDuplicateStates.TryGetValue(state.StateData.WorkCategory, out var held))
        {
            if (held.StateData.WorkCategoryLevel >= state.StateData.WorkCategoryLevel)
                return false;

            VisibleStateInfoList.Remove(held);
        }
        m_TempDuplicateStates[state.StateData.WorkCategory] = state;
        return true;
    }
}
