/*
 * Draws the visible states of a PlayerStateViewInfo as a row of icons, redrawn whenever that
 * raises its event. UpdateView decides how many icons fit, takes them from a list that only grows,
 * and hands each its picture, stacks and expiry. From then on each icon runs its own countdown,
 * frame by frame, until the next redraw.
 */
using System.Globalization;
using Engine;

/// <summary>The row of an actor's state icons.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayerStateList : UIBase
{
    public enum OverflowType
    {
        /// <summary>The last place counts the states that have none.</summary>
        RemainCount = 0,
        /// <summary>
        /// Shows the first MAX_BUFFCOUNT states and gives no hint of the rest.
        /// </summary>
        Cutoff = 1,
        Unlimited = 2,
    }

    /// <summary>Those that are not needed now stay, hidden.</summary>
    private readonly List<UI_PlayerBuffListItem> stateListItems = [];

    public UI_PlayerBuffListItem itemTemplate;
    public Label remains;
    public int MAX_BUFFCOUNT = 8;
    public OverflowType overflowType = OverflowType.Unlimited;
    public PlayerStateViewInfo viewInfo;

    public int RemainsCount
    {
        set
        {
            remains.ShowIf(value > 0);
            if (value <= 0)
                return;

            remains.Text = $"+{value}";
            // New icons are copied in under the same owner, so the label must be moved behind them
            // again.
            remains.Owner.MoveLast();
        }
    }

    public void UpdateView()
    {
        var states = viewInfo.VisibleStateInfoList;
        var overflows = overflowType != OverflowType.Unlimited && states.Count > MAX_BUFFCOUNT;
        var countsRest = overflows && overflowType == OverflowType.RemainCount;
        // With a maximum of 8 and 11 states, RemainCount shows 7 icons and +4, Cutoff 8 icons, and
        // Unlimited all 11. With exactly 8 states nothing overflows and each mode shows 8.
        var shown = countsRest ? MAX_BUFFCOUNT - 1 : overflows ? MAX_BUFFCOUNT : states.Count;

        // Must come before the loop, as it creates the icons that the loop fills.
        ShowItems(shown);
        for (var i = 0; i < shown; i++)
        {
            stateListItems[i].IconName = states[i].StateData.IconName;
            stateListItems[i].StackCount = states[i].StackCount;
            stateListItems[i].ExpireTime = StateCountdown.ExpiryOf(states[i]);
        }
        RemainsCount = countsRest ? states.Count - shown : 0;
    }

    public void Clear()
    {
        ShowItems(0);
        RemainsCount = 0;
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(viewInfo.OnStateChangedEvent, UpdateView);
        UpdateView();
    }

    private void ShowItems(int count)
    {
        while (stateListItems.Count < count)
            stateListItems.Add(itemTemplate.Owner.Copy(Owner).Get<UI_PlayerBuffListItem>()!);
        // Icons beyond the count keep their old contents while hidden, and are filled again before
        // they are next shown.
        for (var i = 0; i < stateListItems.Count; i++)
            stateListItems[i].ShowIf(i < count);
    }
}

/// <summary>The icon of one state, with its stacks and the time that it has left.</summary>
public sealed class UI_PlayerBuffListItem : Component
{
    private readonly StateCountdown m_countdown = new();
    /// <summary>
    /// No real count, so the first value set is written even if it is 0 or 1, which clears the
    /// template's text.
    /// </summary>
    private int m_stackCount = -1;

    public Image m_imgIcon;
    public Label m_txtRemainTime;
    public Label m_txtStackCount;

    public string IconName
    {
        set => m_imgIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(value);
    }

    public DateTime? ExpireTime
    {
        set => m_countdown.ExpireTime = value;
    }

    public int StackCount
    {
        set
        {
            if (value != m_stackCount)
                m_txtStackCount.Text = value > 1 ? value.ToString(CultureInfo.InvariantCulture) : "";
            m_stackCount = value;
        }
    }

    public void UpdateRemainTime() => m_countdown.Show(m_txtRemainTime);

    /// <summary>
    /// Asked each frame, but the countdown touches the label only when the whole second changes.
    /// </summary>
    protected override void EachLateFrame() => UpdateRemainTime();
}
