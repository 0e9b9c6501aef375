/*
 * Keeps the kind of automatic walk in a static field and shows the matching text whenever the
 * screen is loaded. Show stores the type before it looks for the screen; if there is none yet,
 * OnAwake picks the stored type up later. Hide only switches the label off, and either forgets the
 * type or leaves it for ShowLastState. Destroying the screen sets the type back to None.
 */
using Engine;

/// <summary>Says whom or what the character walks to by itself.</summary>
public sealed class UI_MapChaseIndicator : UIBase
{
    private const float AutoPlayHeight = 350;

    // Static, because a trace may start before the label is loaded.
    private static TextType m_uiType;

    public Label m_TextBox;
    public Button m_Button;

    public enum TextType
    {
        None = 0,
        Moving = 1,
        Hunting = 2,
        Tracking = 3,
        QuestTarget = 4,
        RevengeTarget = 5,
        Patrol = 6,
    }

    public static TextType GetUIType() => m_uiType;

    public static bool IsActive() => PacketFlow.TryGetScreen<UI_MapChaseIndicator>(out var indicator) && indicator.Owner.Active;

    public static void Show(TextType type)
    {
        // In pre-play neither the stored type nor the label changes.
        if (GameAppPrePlay.IsPrePlay)
            return;

        m_uiType = type;
        if (PacketFlow.TryGetScreen<UI_MapChaseIndicator>(out var indicator))
            indicator.UpdateView();
    }

    /// <param name="resetType">Without it <see cref="ShowLastState"/> brings the label back.</param>
    public static void Hide(bool resetType)
    {
        if (GameAppPrePlay.IsPrePlay)
            return;

        if (resetType)
            m_uiType = TextType.None;
        if (PacketFlow.TryGetScreen<UI_MapChaseIndicator>(out var indicator))
            indicator.SetActiveObject(false);
    }

    public static void ShowLastState()
    {
        if (m_uiType != TextType.None && PacketFlow.TryGetScreen<UI_MapChaseIndicator>(out var indicator))
            indicator.UpdateView();
    }

    public override void OnAwake()
    {
        if (m_uiType == TextType.None)
            SetActiveObject(false);
        else
            UpdateView();
    }

    public void OnClickStop()
    {
        // Only a patrol can be stopped from here, and its trace is cleared only after the player
        // confirms with OK.
        if (m_uiType == TextType.Patrol)
            UI_BMessageBox.ShowOkCancel(TextEnum.UI_Patrol_Popup_02).OnOK = static () => FieldManager.instance.ClearTracing(false);
    }

    protected override void WhenDestroyed() => m_uiType = TextType.None;

    /// <summary>
    /// None and unlisted values give null, which UpdateView turns into an empty text.
    /// </summary>
    private static TextEnum? TextOf(TextType type) => type switch
    {
        TextType.Moving => TextEnum.MESSAGE_UI_MapChaseIndicator_01,
        TextType.Hunting => TextEnum.MESSAGE_UI_MapChaseIndicator_02,
        TextType.Tracking => TextEnum.MESSAGE_UI_MapChaseIndicator_03,
        TextType.QuestTarget => Configuration.AutoPlay ? TextEnum.UI_MAPCHASEINDICATOR_AUTO_TEST : TextEnum.MESSAGE_UI_MapChaseIndicator_04,
        TextType.RevengeTarget => TextEnum.MESSAGE_UI_MapChaseIndicator_05,
        TextType.Patrol => TextEnum.UI_Patrol_Chase,
        _ => null,
    };

    private void UpdateView()
    {
        m_TextBox.Text = TextOf(m_uiType) is { } text ? TextDataTable.instance.GetText(text) : "";
        // Only Y is replaced, by 350; X stays as it was.
        if (m_uiType == TextType.QuestTarget && Configuration.AutoPlay)
            rectTransform.Place = rectTransform.Place with { Y = AutoPlayHeight };
        m_Button.ShowIf(m_uiType == TextType.Patrol);
        // While a quest repeats automatically the label is filled but stays hidden, even when Show
        // has just been called.
        SetActiveObject(QuestManager.instance.AutoRepeat == QuestManager.AutoRepeatState.none);
    }
}
