/*
 * Fills one row from the values its caller passes and reports clicks through two actions that
 * carry the row itself, so a handler can tell rows apart by IndexAtData. The overload of
 * UpdateView with a colour resets the whole row; the other overload and UpdateFieldBossView call
 * it first and then add the server name or the time left. The two selection images are switched
 * separately, and no update of the view touches them.
 */
using Engine;

/// <summary>A row of the field map's list. A click selects it; its button sends the player there.</summary>
public sealed class UI_FieldObjectListItem : BComponent
{
    public Image m_ImageIcon;
    public Label m_TextItemName;
    public Label m_TextAreaName;
    public Color m_TextItemNameDefaultColor = new(0.96f, 0.96f, 0.96f);
    public Image m_ImageHardIcon;
    public Label m_TextServerName;
    public Label m_TimeLimitText;
    public Image m_ImageSelected;
    public Image m_ImageSelected_Trace;
    public Button m_ButtonSelect;
    public Button m_ButtonTrace;

    public int IndexAtData { get; set; }
    public XAction<UI_FieldObjectListItem> OnButtonSelectedClick { get; } = new();
    public XAction<UI_FieldObjectListItem> OnButtonTraceClick { get; } = new();

    public void UpdateView(Sprite? icon, string objectName, string areaName, bool showHardIcon, string serverName)
    {
        // This call hides the server name, so it has to come before the lines that fill and show
        // it.
        UpdateView(icon, objectName, areaName, showHardIcon, m_TextItemNameDefaultColor);
        m_TextServerName.Text = serverName;
        m_TextServerName.ShowIf(serverName.Length > 0);
    }

    public void UpdateView(Sprite? icon, string objectName, string areaName, bool showHardIcon, Color objectNameColor)
    {
        m_ImageIcon.Sprite = icon ?? Sprite.Empty;
        (m_TextItemName.Text, m_TextItemName.Color) = (objectName, objectNameColor);
        m_TextAreaName.Text = areaName;
        m_ImageHardIcon.ShowIf(showHardIcon);
        // A row that is filled again must not keep the server name or the time of its former
        // content.
        m_TextServerName.ShowIf(false);
        m_TimeLimitText.ShowIf(false);
    }

    /// <summary>Also tells how long the boss stays.</summary>
    public void UpdateFieldBossView(Sprite? icon, string objectName, string areaName, bool showHardIcon, Color objectNameColor)
    {
        UpdateView(icon, objectName, areaName, showHardIcon, objectNameColor);
        if (FieldManager.instance.CurrentFieldBossOpen is not { } opening)
            return;

        var left = opening.CloseTime - NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: false);
        // Once the closing time has passed, the parts turn negative: 70 seconds late gives -1 and
        // -10, and both are shown as 0.
        m_TimeLimitText.Text = TextDataTable.instance.GetTextFormat(
            TextEnum.FIELD_BOSS_UI_MINI_MAP_01, Math.Max(0, left.Minutes), Math.Max(0, left.Seconds));
        m_TimeLimitText.ShowIf(true);
    }

    public void SetActiveSelected(bool active) => m_ImageSelected.ShowIf(active);

    public void SetActiveTrace(bool active) => m_ImageSelected_Trace.ShowIf(active);

    protected override void WhenCreated()
    {
        m_ButtonSelect.OnClick.Add(() => OnButtonSelectedClick.Do(this));
        m_ButtonTrace.OnClick.Add(() => OnButtonTraceClick.Do(this));
    }

    protected override void WhenEnabled() => m_ButtonTrace.ShowIf(!SceneManager.instance.IsLockStartBattlePlayTypeData());
}
