/*
 * Shows the data of the previewed class and chooses how that class is introduced. Init ties the
 * screen to its page, builds the tree and preloads the classes in it. A click in the tree goes to
 * the page, which swaps the figure and calls SelectCharacter; this fills the view from the
 * figure's record and then starts a demonstration. ShowSkills writes skills and levels into lists
 * held by the static Model, and descriptions and demonstrations look them up there by button
 * index, so the view has to be filled before a skill is used.
 */
using Engine;

/// <summary>Beside the previewed class: its tree, its description, and buttons that make it show its skills.</summary>
public sealed partial class UI_AwakenCharacter_Preview : PageScreen
{
    public enum DisplaySkillType
    {
        Active = 0,
        Transform = 1,
        Max = 2,
    }

    public const int INVALID_BUTTON_INDEX = -1;
    /// <summary>
    /// Marks an empty slot in the Model's lists; SkillAt treats an index of 0 or less as no skill.
    /// </summary>
    private const int NoSkill = -1;

    private readonly Queue<CharacterDataRecord?> m_LoadCharacterQueue = [];
    private UIPage_AwakenCharacter_Preview? m_UiPageAwakenCharacterPreview;

    public AwakenJobTree m_Tree;
    public AwakenClassView m_Class;
    public SceneObject m_SkillArea, m_SpecializeArea, m_TransformArea, m_SkillTexts, m_PlayHint;
    public CoolTimeUI[] m_coolTimeUI = [], m_TransformSkillCoolTimeUI = [];
    public UI_AwakenCharacter_Preview_AttributeSkillButton[] m_SpecializeButtons = [];
    public Label m_SkillTitle, m_SkillDescription;

    /// <summary>Hidden while an awakening is celebrated.</summary>
    public SceneObject[] m_CompletionModeObjects = [];

    private static Model Model => UIPage_AwakenCharacter_Preview.Model;

    private UIPage_AwakenCharacter_Preview Page => m_UiPageAwakenCharacterPreview!;

    /// <summary>
    /// Tolerates a screen without a page, unlike Page, which may be used only after Init.
    /// </summary>
    private CharacterObject? Figure => m_UiPageAwakenCharacterPreview?.AwakenPreviewCharacterObject;

    /// <summary>Which camera move introduces a class: one for each place in the tree.</summary>
    public static int GetAwakenPreviewAnimatorValue(int characterIndex) => CharacterDataTable.instance.GetCharacterDataTree(characterIndex) switch
    {
        { Grade: AwakenGrade.Grade_0 } => 1,
        { Grade: AwakenGrade.Grade_1 } => 2,
        { Grade: AwakenGrade.Grade_2 } node => node.GetParentCharacterDataTree()!.GetFirstLeapData() == node ? 3 : 4,
        { Grade: AwakenGrade.Grade_3 } node => GetAwakenPreviewAnimatorValue(node.GetParentCharacterDataTree()!.CharacterIndex) + 2,
        _ => 0,
    };

    public override void OnAwake()
    {
        ResetSkillCooltimeUI();
        // With no button given, no skill list is read, so this works before a page is known.
        UpdateSkillDesc(DisplaySkillType.Active, INVALID_BUTTON_INDEX);
    }

    public void Init(UIPage_AwakenCharacter_Preview page)
    {
        m_UiPageAwakenCharacterPreview = page;
        m_Tree.Build(page.AwakenPreviewCharacterIndex, OnClickAwakenJobButton);
        // Entries left from an earlier opening would otherwise be loaded along with this tree.
        m_LoadCharacterQueue.Clear();
        if (CharacterDataTable.instance.GetRootCharacterDataTree(page.AwakenPreviewCharacterIndex) is not { } root)
            return;

        foreach (var node in root.GetLeapCharDataTress(withChildren: true, AwakenGrade.InvalidGrade).Prepend(root))
            m_LoadCharacterQueue.Enqueue(CharacterDataTable.instance.GetItemFromPool(node.CharacterIndex));
        PopAndProcessPreloadQueueAll();
    }

    public void PopAndProcessPreloadQueueAll()
    {
        while (m_LoadCharacterQueue.TryDequeue(out var record) && record is not null)
        {
            EffectManager.instance.PreLoadCharacterPreviewEffects(record.Index, LOAD_PRIORITY.IMMEDIATELY);
            GameResourceManager.instance.PreLoadCharacterPreviewResources(record.Index, LOAD_PRIORITY.IMMEDIATELY);
        }
    }

    public void SelectCharacter(int characterIndex, bool playSelectAnimation)
    {
        // The view must be filled first: the demonstrations below take their skill from the lists
        // that this call writes. If it fails, nothing is demonstrated.
        if (characterIndex == UIPage_AwakenCharacter_Preview.INVALID_CHARACTER_INDEX || !UpdateView_CharacterInfo(characterIndex))
            return;

        // Without the select animation the camera is only aimed. Otherwise a class that reaches
        // Grade_3 performs its first transformation skill and others their first active skill,
        // both with the camera move.
        if (!playSelectAnimation)
            Demonstrate(Co_WaitAndPlayAnimation(), ScreenLockKeys.CHARACTER_PREVIEW_AMINATION_LOADING);
        else if (UtilCode.IsReachAwakenGrade(characterIndex, AwakenGrade.Grade_3))
            UseTransformSkill(0, cameraAnim: true, skillAnim: false);
        else
            Demonstrate(Co_WaitAndUseSkill(0, cameraAnim: true, skillAnim: false), ScreenLockKeys.CHARACTER_PREVIEW_SKILL_LOADING);
    }

    /// <summary>Names the skill of a button; without one it shows the hint.</summary>
    public void UpdateSkillDesc(DisplaySkillType type, int buttonIndex)
    {
        // INVALID_BUTTON_INDEX must not reach SkillAt, which would index the array with -1 and
        // throw.
        var skill = buttonIndex == INVALID_BUTTON_INDEX ? null : SkillAt(type, buttonIndex);
        (m_SkillTexts.Active, m_PlayHint.Active) = (skill is not null, skill is null);
        if (skill is null)
            return;

        var level = SkillDataTable.instance.GetSkillLevelData(ListsOf(type).Levels[buttonIndex]);
        (m_SkillTitle.Text, m_SkillDescription.Text) = (skill.Name, level.IsNull ? "" : $"{skill.Description}\n{level.Description}");
    }

    public void StopAllSoundFromCharacter(int characterIndex) => SoundManager.instance.StopAll(Model.GetCharacterObject(characterIndex, Model.NoCharacter));

    public void ShowCompletionModeObjects(bool show) => System.Array.ForEach(m_CompletionModeObjects, item => item.Active = show);

    /// <summary>
    /// The two arrays run in parallel: the same button index gives the skill and its level.
    /// </summary>
    private static (int[] Skills, int[] Levels) ListsOf(DisplaySkillType type) => type == DisplaySkillType.Transform
        ? (Model.SelectedCharacters_AwakenSkillIndexList, Model.SelectedCharacters_AwakenSkillLevelIndexList)
        : (Model.SelectedCharacters_SkillIndexList, Model.SelectedCharacters_SkillLevelIndexList);

    private static Skill? SkillAt(DisplaySkillType type, int buttonIndex) => ListsOf(type).Skills[buttonIndex] is > 0 and var index ? SkillDataTable.instance.GetSkill(index) : null;

    private CoolTimeUI[] ButtonsOf(DisplaySkillType type) => type == DisplaySkillType.Transform ? m_TransformSkillCoolTimeUI : m_coolTimeUI;

    private void OnClickAwakenJobButton(int characterIndex)
    {
        // The page refuses the change during a demonstration, so the tree is then given the class
        // that the page really holds: after a click on B while A performs, it gets A.
        Page.AwakenPreviewCharacterIndex = characterIndex;
        m_Tree.UpdateView(Page.AwakenPreviewCharacterIndex);
    }

    private bool UpdateView_CharacterInfo(int characterIndex)
    {
        // Both checks come before the first write, so a failure leaves the former view whole. The
        // record is taken from the figure; characterIndex serves only the message.
        if (Figure is var figure && !figure.Exists() || figure.CharacterData.Record is not { } record)
        {
            Debug.LogError($"not found CharacterDataRecord from table : {characterIndex}");
            return false;
        }
        if (GameResourceManager.instance.GetSpriteFromPool(record.IconClassEmblem) is null)
        {
            Debug.LogError($"not found Sprite : {record.IconClassEmblem}");
            return false;
        }

        m_Class.Show(record, record.IconClassEmblem);
        ShowSkills(DisplaySkillType.Active, m_SkillArea, record.RefSkillIndexList);
        ShowSkills(DisplaySkillType.Transform, m_TransformArea, record.RefTransformSkillIndexList);
        m_SpecializeArea.Active = record.RefSpeIndexList.Count > 0;
        foreach (var (i, button) in m_SpecializeButtons.Index())
            button.UpdateView(i < record.RefSpeIndexList.Count ? SpecializeDataTable.instance.GetItemFromPool(record.RefSpeIndexList[i]) : null);
        return true;
    }

    private void ShowSkills(DisplaySkillType type, SceneObject area, List<int> indices)
    {
        area.Active = indices.Count > 0;
        var (skills, levels) = ListsOf(type);
        // Every slot is written, or skills of the class shown before would remain. With 3 skills
        // and 5 slots, slots 0 to 2 are filled while 3 and 4 get NoSkill; skills beyond the last
        // slot are dropped. The levels are those of skill level 1.
        for (var i = 0; i < skills.Length; i++)
        {
            skills[i] = i < indices.Count ? indices[i] : NoSkill;
            levels[i] = i < indices.Count && SkillDataTable.instance.GetSkillLevelData(indices[i], 1) is { IsNotNull: true } level ? level.Index : NoSkill;
        }
        // The buttons read the lists through SkillAt, so this must follow the loop, and there may
        // be no more buttons than slots.
        foreach (var (i, button) in ButtonsOf(type).Index())
            button.ShowSkill(SkillAt(type, i));
    }
}

/// <summary>The button of a previewed skill, which is covered while the skill is shown.</summary>
public sealed class CoolTimeUI : BComponent
{
    public Image m_Icon, m_Elapsed, m_Remaining;

    public void ShowSkill(Skill? skill)
    {
        SetActiveObject(skill is not null);
        if (skill is not null)
            m_Icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(skill.Icon);
    }

    public void SetActive(bool show) => m_Elapsed.ShowIf(show);

    /// <summary>
    /// The two images complement each other: a share of 0.25 leaves 0.75 for the remaining one.
    /// </summary>
    public void SetFillAmount(float share) => (m_Elapsed.Amount, m_Remaining.Amount) = (share, 1 - share);
}

/// <summary>A specialisation of the previewed class; holding it tells what it does.</summary>
public sealed class UI_AwakenCharacter_Preview_AttributeSkillButton : UI_CharacterCreate_AttributeSkillButton
{
    public override void ShowTooltip()
    {
        if (m_SpData is not null)
            SkillTooltipManager.instance.ShowAwaken(0, 0, m_SpData.Name, m_SpData.Desc, m_tooltipRect);
    }
}
