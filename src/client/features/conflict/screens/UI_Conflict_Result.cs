/*
 * Shows how a conflict ended for a few seconds and then tells whoever opened the banner.
 * UpdateView picks the item for the result, the item plays its effect and calls back into Close,
 * and Close runs onCloseEvent.
 */
using Engine;

/// <summary>The banner at the end of a conflict: won, lost, drawn or void.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Result : UIBase, IBanner
{
    private const float DELAY_TIME = 3;

    private Action? m_OnCloseEvent;

    /// <summary>One for each <see cref="ConflictResultTypes"/>.</summary>
    public UI_Conflict_Result_Item[] m_ResultItems = [];

    public void UpdateView(ConflictData? conflictData, E_REALM winningRealm, bool isDraw, Action onCloseEvent)
    {
        // Stored first, because the branch without an item closes at once and must still reach the
        // callback.
        m_OnCloseEvent = onCloseEvent;
        var result = UI_ConflictHelper.GetResultType(winningRealm, isDraw);
        // The result's number is the index, so the items must stand in the order of
        // ConflictResultTypes. A result beyond the array closes the banner, so the opener is not
        // left waiting.
        if ((int)result < m_ResultItems.Length)
            m_ResultItems[(int)result].ShowConflictData(conflictData, result, DELAY_TIME, Close);
        else
            Close();
    }

    public override void Close()
    {
        // Keeps a second call from running onCloseEvent again.
        if (Closed)
            return;
        if (ConflictManager.instance.CurrentConflictType == E_FIELD_CONFLICT.AREA_CONQUEST)
            UIManager.instance.Delete<UI_Conflict_Gauge_AreaConquest>();
        base.Close();
        m_OnCloseEvent?.Invoke();
    }
}

public sealed class UI_Conflict_Result_Item : UI_TweenEffectItem
{
    private Action? m_OnClosedCallback;

    public ConflictIconType m_IconType = ConflictIconType.Win;
    public Label m_ConflictTypeText;
    public Image m_ConflictTypeIcon;

    public void ShowConflictData(ConflictData? conflictData, ConflictResultTypes resultType, float showDuration, Action onClosedCallback)
    {
        m_OnClosedCallback = onClosedCallback;
        m_ConflictTypeText.Text = UI_ConflictHelper.GetResultText(conflictData, resultType);
        m_ConflictTypeIcon.Sprite = UI_ConflictHelper.GetConflictIcon(conflictData?.Type ?? ConflictManager.instance.CurrentConflictType, m_IconType);
        Owner.Active = true;
        Show(showDuration);
    }

    protected override void OnCloseComplete()
    {
        Owner.Active = false;
        // Taken out and cleared before the call, so a callback that shows this item again can set
        // a new one without losing it.
        var callback = m_OnClosedCallback;
        m_OnClosedCallback = null;
        callback?.Invoke();
    }
}
