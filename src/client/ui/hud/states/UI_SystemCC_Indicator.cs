/*
 * Keeps a list of what currently holds the character and shows its first entry in a popup. The
 * connector delivers state changes to OnStateChanged, which adds or prolongs an entry, marks one
 * as expired, or clears them all. EachFrame drops expired entries, redraws the first and closes
 * the popup once the list is empty. The connector is switched on in OnAwake and off in
 * WhenDestroyed, so states are heard while the popup is closed too.
 */
using System.Globalization;
using Engine;
using Events = StateListConnector.EventTypes;

/// <summary>Tells the player what holds the character, a stun or a snare, and for how long. The newest kind is shown.</summary>
[PlainTemplate(false)]
public sealed class UI_SystemCC_Indicator : UIPopupTweenSeq, IStateListner
{
    public sealed class DebuffInfo(E_STATE_WORK workType, DateTime expireTime)
    {
        public E_STATE_WORK m_workType { get; } = workType;

        /// <summary>On the device's clock.</summary>
        public DateTime m_expireTime { get; set; } = expireTime;
    }

    /// <summary>
    /// Serves as the filter as well as the name table: a state whose work type is no key here
    /// doesn't open the popup.
    /// </summary>
    private static readonly Dictionary<E_STATE_WORK, TextEnum> m_ShowCCStates = new(StateWorkTypeComparer.Comparer)
    {
        [E_STATE_WORK.UNCONTROL_ALL] = TextEnum.UI_SystemCC_Indicator_100202,
        [E_STATE_WORK.UNCONTROL_ATTACK] = TextEnum.UI_SystemCC_Indicator_100203,
        [E_STATE_WORK.UNCONTROL_SKILL] = TextEnum.UI_SystemCC_Indicator_100204,
        [E_STATE_WORK.UNCONTROL_MOVE] = TextEnum.UI_SystemCC_Indicator_100205,
        [E_STATE_WORK.UNCONTROL_BLIND] = TextEnum.UI_SystemCC_Indicator_100206,
        [E_STATE_WORK.UNCONTROL_HORROR] = TextEnum.UI_SystemCC_Indicator_100207,
        [E_STATE_WORK.UNCONTROL_HEAL] = TextEnum.UI_SystemCC_Indicator_17004426,
    };

    /// <summary>One for each kind, the newest first.</summary>
    private readonly List<DebuffInfo> m_DebuffInfos = [];
    private StateListConnector? m_StateConnector;
    /// <summary>
    /// The tenths last written to the label. It starts at -1 so that a first value of 0 is still
    /// written.
    /// </summary>
    private int m_shownTenths = -1;

    public Label CCNameText;
    public Label RemainTimerText;

    public static string GetStateName(E_STATE_WORK workType) => m_ShowCCStates.TryGetValue(workType, out var name) ? TextDataTable.instance.GetText(name) : "";

    public DebuffInfo? GetDebuffInfo(E_STATE_WORK workType) => m_DebuffInfos.Find(info => info.m_workType == workType);

    public void InsertInfo(DebuffInfo info) => m_DebuffInfos.Insert(0, info);

    /// <summary>
    /// The order of the tests matters. A state missing from the list that came with it counts as
    /// removed, even if its time still lies ahead. With a null list that test is skipped, since
    /// null is not equal to false.
    /// </summary>
    public void OnStateChanged(StateController.StateInfo? state, LinkedList<StateController.StateInfo>? stateList)
    {
        // One that was dispelled, or whose owner has died, is gone before its time.
        if (state is not null && stateList?.Contains(state) == false)
            OnRemoveState(state);
        else if (state?.StateData.WorkType == E_STATE_WORK.INSTANT_DELSTATE)
            Dismiss();
        else if (state is not null && m_ShowCCStates.ContainsKey(state.StateData.WorkType) && state.ExpireTime > DeviceClock.Now)
            Show(state.StateData.WorkType, state.ExpireTime);
    }

    /// <summary>
    /// Only moves the expiry to now; EachFrame takes the entry out and closes the popup if it was
    /// the last. A kind that isn't listed is ignored.
    /// </summary>
    public void OnRemoveState(StateController.StateInfo stateInfo) => GetDebuffInfo(stateInfo.StateData.WorkType)?.m_expireTime = DeviceClock.Now;

    public void OnOwnerDead(LivingObject owner) => Dismiss();

    public void SetTimerAndNameText(DebuffInfo info)
    {
        CCNameText.Text = GetStateName(info.m_workType);
        ShowSeconds((info.m_expireTime - DeviceClock.Now).TotalSeconds);
    }

    public override void OnAwake()
    {
        base.OnAwake();
        SetActiveObject(false);
        m_StateConnector = StateListConnector.Create(this, StateListConnector.BuffListConnectorType.Player, Events.Add | Events.Update | Events.DestroyHandler);
        m_StateConnector?.OnEnable();
    }

    protected override void EachFrame()
    {
        if (m_DebuffInfos.Count == 0)
            return;

        // Expired entries go before the first is read, so the next one takes over: when a stun
        // ends and a snare has two seconds left, the snare is shown.
        m_DebuffInfos.RemoveAll(static info => info.m_expireTime < DeviceClock.Now);
        if (m_DebuffInfos.Count > 0)
        {
            SetTimerAndNameText(m_DebuffInfos[0]);
            return;
        }
        // The label may still hold the last tenths drawn, so zero is written before the popup
        // closes.
        ShowSeconds(0);
        Close();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        m_StateConnector?.OnDisable();
    }

    private void Show(E_STATE_WORK workType, DateTime expireTime)
    {
        // A kind already listed keeps its place, and its expiry can only move later: with three
        // seconds left, a new one of two seconds changes nothing.
        if (GetDebuffInfo(workType) is not { } info)
            InsertInfo(new(workType, expireTime));
        else if (expireTime > info.m_expireTime)
            info.m_expireTime = expireTime;

        // Draws the head of the list, which may be another kind if this one was merely prolonged.
        SetTimerAndNameText(m_DebuffInfos[0]);
        if (Owner.Active && !Closed)
            return;

        PrepareInstantReopen();
        Open();
    }

    private void Dismiss()
    {
        m_DebuffInfos.Clear();
        Close();
    }

    private void ShowSeconds(double seconds)
    {
        // Rounding to tenths first means the text is built only when the visible digit changes:
        // 2.34 and 2.31 seconds both give 23, so "2.3" is written once.
        var tenths = (int)Math.Round(seconds * 10);
        if (tenths != m_shownTenths)
            RemainTimerText.Text = (tenths / 10f).ToString("N1", CultureInfo.CurrentCulture);
        m_shownTenths = tenths;
    }
}
