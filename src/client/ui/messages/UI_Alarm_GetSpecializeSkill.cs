/*
 * Fills a window with one group of rows for each kind of specialisation. Show gets or makes the
 * window and passes the skills to Alarm, which hands each kind to its group; the group gives its
 * list to a scroll view, whose rows each draw one entry. The window also registers itself in a
 * list of popups for as long as it exists.
 */
using Engine;

/// <summary>Lists the specialisations that have just become available, by what they change.</summary>
public sealed class UI_Alarm_GetSpecializeSkill : UIPopup, INotice
{
    [Optional] public Button? m_DirectMoveButton;

    /// <summary>
    /// The index is the numeric value of the kind, so the order must follow the enum, and Alarm
    /// needs a group in each place it visits.
    /// </summary>
    [KeyedBy(typeof(SpecializeActiveType))]
    public UI_Alaram_SpecialSkill_Group[] m_SpecilizeGroup = new UI_Alaram_SpecialSkill_Group[(int)SpecializeActiveType.Max];

    public static UI_Alarm_GetSpecializeSkill Show(MultiDictionary<SpecializeActiveType, SpecializeInfo> skills)
    {
        var window = UIManager.instance.GetOrNew<UI_Alarm_GetSpecializeSkill>();
        window.Alarm(skills);
        return window;
    }

    public void Alarm(MultiDictionary<SpecializeActiveType, SpecializeInfo>? specializeSkillInfoMultiDic)
    {
        // Null leaves the groups and the button as they were.
        if (specializeSkillInfoMultiDic is null)
            return;

        for (var type = SpecializeActiveType.ActiveSkill; type < SpecializeActiveType.Max; type++)
            m_SpecilizeGroup[(int)type].UpdateView(specializeSkillInfoMultiDic[type]);
        // The button may be missing from the layout; where there is one, it shows only in a field
        // scene.
        if (m_DirectMoveButton.Exists())
            m_DirectMoveButton.Owner.Active = SceneManager.instance.IsFieldScene();
    }

    public void OnClickOKButton() => Close();

    public void OnClickDirectMoveButton() => UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.ATTRIBUTE, null, -1, false);

    /// <summary>
    /// Paired with the removal in WhenDestroyed, so the list does not keep a window that is gone.
    /// </summary>
    public override void OnAwake() => UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);

    protected override void WhenDestroyed() => UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);
}

/// <summary>The specialisations of one kind, below their heading.</summary>
public sealed class UI_Alaram_SpecialSkill_Group : BComponent
{
    [Rows(typeof(UI_Alarm_GetSpecializeSkill_ScrollItem))] public UI_ScrollViewTemplate m_NewSpecializeSkillScrollView;

    public void UpdateView(List<SpecializeInfo> skills)
    {
        // A kind with nothing new disappears together with its heading, and its old rows stay
        // unseen until the next list replaces them.
        SetActiveObject(skills.Count > 0);
        if (skills.Count > 0)
            m_NewSpecializeSkillScrollView.SetData(skills);
    }
}

public sealed class UI_Alarm_GetSpecializeSkill_ScrollItem : ScrollViewSlot
{
    public Image m_SkillIcon;
    public Label m_SkillName;
    public Label m_CategoryName;

    public override void UpdateView(object? data, bool isSelected)
    {
        // The row must be given a SpecializeInfo: null or another type throws here.
        var skill = ((SpecializeInfo)data!).Data;
        m_SkillIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(skill.IconName);
        (m_SkillName.Text, m_CategoryName.Text) = (skill.Name, skill.CategoryName);
    }
}
