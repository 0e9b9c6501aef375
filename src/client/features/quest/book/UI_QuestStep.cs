/*
 * Draws the main quest chapters of a map as numbered stages, and the buttons of a map menu.
 * UI_QuestStep finds the chapter in play and gives each UI_QuestStepItem its state and bonus, then
 * adds a mirror mark to the stage that the current repeatable quest replays. UI_QuestList_MapMenu
 * works on its own and redraws itself after each of its setters.
 */
using Engine;
using static QuestGroupData;

/// <summary>The twelve chapters of a map as a row of stages.</summary>
[PlainTemplate(false)]
public sealed class UI_QuestStep : UIBase
{
    private const int Steps = 12;

    public Label m_mainQuestStep;
    public SceneObject m_questStepGroup;

    private UI_QuestStepItem[]? m_questStepItems;

    public int SelectedMapID { get; private set; } = -1;

    /// <param name="mapId">-1 hides it.</param>
    public void SetMapID(int mapId)
    {
        SetActiveObject(mapId != -1);
        if (mapId == -1)
            return;

        // The stages are looked up and numbered just once, since their numbers do not depend on
        // the map.
        m_questStepItems ??= NumberItems();
        SelectedMapID = mapId;
        UpdateUI();
    }

    private UI_QuestStepItem[] NumberItems()
    {
        // Hidden stages are counted too, or the numbers would depend on what is shown at that
        // moment.
        var items = m_questStepGroup.GetAllBelow<UI_QuestStepItem>(inactiveToo: true);
        for (var i = 0; i < items.Length; i++)
            items[i].m_questStepNum.Text = $"{i + 1}";
        return items;
    }

    private void UpdateUI()
    {
        var (quests, table) = (QuestManager.instance, QuestGroupDataTable.instance);
        var step = quests.CurMainQuest is null ? -1 : table.GetMainQuestStepIndex(SelectedMapID, quests.GetCurMainQuestGroupIndex());
        // Steps count from 1. Step 5 shows (05/12) and marks index 4 as the one in play. A step of
        // -1 becomes 13, which puts the index at 12, past the last stage, while the label is held
        // at (12/12).
        var current = step == -1 ? Steps + 1 : step;
        m_mainQuestStep.Text = $"({Math.Min(current, Steps):D2}/{Steps:D2})";

        var groups = table.GetMainQuestGroupList(SelectedMapID);
        // A map with fewer than twelve main quest groups hides the row again, although SetMapID
        // has just shown it, and the loop is skipped.
        SetActiveObject(groups.Count >= Steps);
        for (var i = 0; groups.Count >= Steps && i < m_questStepItems!.Length; i++)
        {
            // The cast needs StateOfStep to give the numbers of QuestStepStateType, which also
            // index the sprites.
            m_questStepItems[i].SetQuestStepInfo((UI_QuestStepItem.QuestStepStateType)QuestLooks.StateOfStep(i, current - 1), groups[i].RewardBonusType);
            // Comes after SetQuestStepInfo, which resets the mark. Without a repeatable quest the
            // left side is null and matches no group.
            if (quests.CurRepeatableQuest?.QuestGroupData.MirroredQuest == groups[i].QuestGroupIndex)
                m_questStepItems[i].SetMirrorQuestMark();
        }
    }
}

/// <summary>
/// One stage of the row. SetQuestStepInfo redraws it whole; SetMirrorQuestMark only adds to what
/// that call has left.
/// </summary>
[PlainTemplate(false)]
public sealed class UI_QuestStepItem : UIBase
{
    public enum QuestStepStateType
    {
        NoPlay = 0,
        Play = 1,
        Clear = 2,
        TypeCount = 3,
    }

    public Image m_questWay, m_questStage;

    /// <summary>By <see cref="QuestStepStateType"/>.</summary>
    public Sprite[] m_questWaySprites = [], m_questStageSprites = [];

    /// <summary>By <see cref="QuestBonusType"/>.</summary>
    public SceneObject[] m_questBonusSprites = [];
    public Sprite m_mainQuestMark, m_mirrorQuestMark;
    public Image m_questPlayMark;
    [Optional] public SceneObject? m_highLevelMark;
    public Label m_questStepNum;

    public void SetQuestStepInfo(QuestStepStateType state, QuestBonusType bonus)
    {
        m_highLevelMark.ShowIf(false);
        (m_questWay.Sprite, m_questStage.Sprite) = (m_questWaySprites[(int)state], m_questStageSprites[(int)state]);
        m_questPlayMark.ShowIf(state == QuestStepStateType.Play);
        // Set even while the mark is hidden, so a mirror mark from an earlier map does not linger.
        m_questPlayMark.Sprite = m_mainQuestMark;
        QuestLooks.ShowOnly(m_questBonusSprites, (int)bonus);
    }

    /// <summary>A repeatable quest replays this step. The step in play keeps its own mark.</summary>
    public void SetMirrorQuestMark()
    {
        // The mark is active here only if SetQuestStepInfo found the step in play, or if the
        // mirror mark is already on.
        if (m_questPlayMark.Owner.Active)
            return;

        m_questPlayMark.ShowIf(true);
        m_questPlayMark.Sprite = m_mirrorQuestMark;
    }
}

/// <summary>The button of a map in a menu of maps.</summary>
[PlainTemplate(false)]
public sealed class UI_QuestList_MapMenu : UIBase
{
    public const string SPRITE_NAME_NO_SELECT = "Tab_Menu";
    public const string SPRITE_NAME_SELECTED = "Tab_Menu_Select";

    public Image m_btnBackImage;
    public Label m_mapName;
    public SceneObject m_isMainQuest;

    /// <summary>
    /// -1 stands for no map, so a new button is neither selected nor marked as the main quest's.
    /// </summary>
    private int m_mapID, m_selectedMapID = -1, m_mainQuestMapID = -1;

    public void SetSceneData(SceneData scene)
    {
        (m_mapID, m_mapName.Text) = (scene.SceneID, scene.SceneName);
        UpdateUI();
    }

    public void ChangeUIBySelectMapID(int mapID)
    {
        m_selectedMapID = mapID;
        UpdateUI();
    }

    public void ChangeUIByMainQuestMapID(int mapID)
    {
        m_mainQuestMapID = mapID;
        UpdateUI();
    }

    /// <summary>
    /// Both looks are worked out from the stored ids each time, so the three setters may be called
    /// in any order.
    /// </summary>
    private void UpdateUI()
    {
        m_btnBackImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(m_mapID == m_selectedMapID ? SPRITE_NAME_SELECTED : SPRITE_NAME_NO_SELECT);
        m_isMainQuest.Active = m_mapID == m_mainQuestMapID;
    }
}
