/*
 * Holds what the friend window's lists have in common, while subclasses supply the counts, the
 * entries, the store's event and the row actions. Creation takes the rows from the scroll view,
 * binds each once and subscribes to the event. Each enabling and each event then runs
 * OnUpdateView, which resizes and redraws the scroll view, and that calls back with a row and a
 * data index for each row to fill. A subclass that overrides WhenCreated or WhenEnabled must call
 * the base.
 */
using Engine;

/// <summary>A list of characters that knows which of the friend window's lists it is.</summary>
public sealed class UI_FriendScrollViewTemplate : UI_ScrollViewTemplate
{
    public enum ScrollViewType
    {
        FriendList = 0,
        FriendRequest = 1,
        FriendRequestRecieve = 2,
        FriendRecommend = 3,
    }

    /// <summary>
    /// Decides which indicator can mark a row as new: FriendList and FriendRequestRecieve each have
    /// one, the other two never show the mark.
    /// </summary>
    public ScrollViewType m_ViewType;

    public ScrollViewType ViewType => m_ViewType;
}

/// <summary>One of the friend window's lists. It draws itself when it is shown and whenever its part of the store changes.</summary>
public abstract class UI_FriendListBase : BComponent
{
    private UI_FriendSlot[] m_friendSlots = [];

    public UI_FriendScrollViewTemplate m_uiScrollView;
    [Optional] public Label? m_countText;
    [Optional] public SceneObject? m_EmptyHint;
    public bool m_ShowLastConnectTime = true;

    protected static FriendManager Friends => FriendManager.instance;

    /// <summary>The store's event for this list.</summary>
    protected abstract XAction OnChanged { get; }

    protected abstract int GetCount();

    protected abstract int GetMax();

    protected abstract FriendInformation? GetFriendInfo(int indexData);

    /// <summary>Gives a row's buttons their actions.</summary>
    protected abstract void Bind(UI_FriendSlot slot);

    protected static void OnClickVisit(long userNumber, long characterNumber)
    {
        // UI_FriendSearch reads and resets this flag when it is next enabled, so its results
        // survive the visit.
        Friends.IsKeepRecommendList = true;
        PacketFlow_Friend.Send_CS_CharacterPublicInfo(userNumber, characterNumber);
    }

    protected static void Confirm(string question, Action action) => UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK.Text(), question).OnOK = action;

    protected override void WhenCreated()
    {
        m_uiScrollView.SetUpdateRectDelegate(OnUpdateScrollView);
        m_friendSlots = m_uiScrollView.GetItems<UI_FriendSlot>()!;
        // The rows are reused for different characters, so actions are bound once per row and get
        // the character's number at the click. Binding again on each redraw would make one click
        // act several times.
        foreach (var slot in m_friendSlots)
            Bind(slot);
        WhileAlive.Add(OnChanged, OnUpdateView);
    }

    protected override void WhenEnabled() => OnUpdateView();

    private void OnUpdateView()
    {
        // The size must be set before the redraw, which asks for entries by data index.
        m_uiScrollView.Resize(GetCount());
        m_uiScrollView.UpdateRect(true);
        m_countText.Write(TextEnum.UI_Friend_100322.Text(GetCount(), GetMax()));
        m_EmptyHint.ShowIf(GetCount() == 0);
    }

    private void OnUpdateScrollView(int indexUI, int indexData)
    {
        var (slot, friend) = (m_friendSlots[indexUI], GetFriendInfo(indexData));
        // A missing entry counts as number 0. The row's buttons for add, accept and remove check
        // this occupant before they act.
        slot.Occupant.Set(friend?.CharacterNumber ?? 0, GetCount());
        slot.UpdateView(friend, m_uiScrollView.ViewType, m_ShowLastConnectTime);
    }
}
