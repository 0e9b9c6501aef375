/*
 * Fills and opens a banner for one AlarmNode. Show switches between two layouts, the plaza's title
 * with its grade and the icon with its title, then fills the labels according to uiType, leaving
 * quests to ShowQuest. The combo counter is made transparent while the banner is open and Close
 * brings it back, so the two calls to SetComboAlpha must stay a pair.
 */
using Engine;

/// <summary>The banner for a reached goal, a finished quest, a new title or the plaza's news.</summary>
public sealed class UI_AchieveAlarm : UIPopupAnimate, IBanner
{
    public enum UI_Type
    {
        Achieve = 0,
        Quest = 1,
        CharacterTitle = 2,
        QuestMileage = 3,
        Plaza = 4,
    }

    public Label m_Title, m_SubTitle, m_PlazaTitle;
    public Image m_Icon, m_PlazaGrade;
    public SceneObject m_EventMark;

    /// <summary>No page, window or later banner covers it.</summary>
    public bool IsSeen => OpeningQueue.IsAtPlay && contents!.Get<BVerticalLayoutElement>()!.IsSeen;

    public void Show(AchieveManager.AlarmNode alarm)
    {
        var isNews = alarm.uiType == UI_Type.Plaza;
        m_Title.Owner.Active = m_Icon.Owner.Active = !isNews;
        m_PlazaTitle.Owner.Active = m_PlazaGrade.Owner.Active = isNews;
        m_EventMark.Active = alarm is { uiType: UI_Type.Achieve, eventAchieve: true };
        if (isNews)
            (m_PlazaTitle.Text, m_PlazaGrade.Color, m_SubTitle.Text) = (alarm.Title, alarm.gradeColor, alarm.subTitle);
        else if (alarm.uiType == UI_Type.Quest)
            ShowQuest(QuestDataTable.instance.Get(alarm.completeQuestIndex));
        else
            (m_Icon.Sprite, m_Title.Text, m_SubTitle.Text) = (GameResourceManager.instance.GetSpriteFromPool(alarm.Icon), alarm.Title, Caption(alarm.uiType).Text());
        Open();
        SetComboAlpha(0);
    }

    public override void Close(float delay)
    {
        base.Close(delay);
        SetComboAlpha(1);
    }

    private static TextEnum Caption(UI_Type kind) => kind switch
    {
        UI_Type.CharacterTitle => TextEnum.MESSAGE_UI_AchieveAlarm_04,
        UI_Type.QuestMileage => TextEnum.MESSAGE_UI_AchieveAlarm_05,
        _ => TextEnum.MESSAGE_UI_AchieveAlarm_01,
    };

    /// <summary>
    /// Changes only the alpha and leaves the combo screen active; without such a screen it does
    /// nothing.
    /// </summary>
    private static void SetComboAlpha(float alpha)
    {
        if (PacketFlow.TryGetScreen<UI_ComboCount>(out var combo))
            combo.Owner.Get<Group>()!.Alpha = alpha;
    }

    private void ShowQuest(QuestDataBlock.Handle quest)
    {
        if (!quest.IsNotNull || QuestGroupDataTable.instance.Get(quest.RefQuestGroupIndex) is not { } group)
            return;

        // In a group of quests 11, 12 and 13, quest 13 is the last and takes message 02, while 12
        // takes message 03 with its own description. A missing or empty list counts as last too.
        var isLast = QuestDataTable.instance.GetQuestGroupQuests(group.QuestGroupIndex) is not [.., var last] || last.QuestIndex == quest.QuestIndex;
        m_Icon.Sprite = QuestManager.instance.GetQuestTitleIcon(group.QuestType);
        m_Title.Text = group.QuestGroupName;
        m_SubTitle.Text = isLast ? TextEnum.MESSAGE_UI_AchieveAlarm_02.Text() : TextEnum.MESSAGE_UI_AchieveAlarm_03.Text(quest.QuestDesc);
    }
}
