using Engine;

/// <summary>What a piece of pet equipment does on the pets of its set.</summary>
public sealed class UI_PetSynergy_Popup : UIPopup
{
    public Image m_IconImage;
    public Label m_DescriptionText, m_HowToUseText;

    public void UpdateView(PetEquipSynergyData synergy)
    {
        if (StateDataTable.instance.GetItemFromPool(synergy.ApplyStateIndex) is { } state)
        {
            ItemLooks.SetSprite(m_IconImage, state.IconName);
            m_DescriptionText.Text = state.Desc;
        }
        m_HowToUseText.Text = NounSubstitutionUtil.instance.Do(TextEnum.UI_PET_EQUIP_4.Text(synergy.PetName)).text;
    }
}

/// <summary>The stats of a kind of pet, with the range of what each may be born with. It is hidden, not closed.</summary>
public sealed class UI_PetStateInfo : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollView;

    public bool IsHidden => !Owner.Active;

    public void UpdateView(IEnumerable<PetScrollData> rows) => m_ScrollView.SetData(rows);

    public void Show() => SetActiveObject(true);

    public void Hide() => SetActiveObject(false);

    public void OnClickCloseButton() => Hide();

    public override bool OnDownBackButton()
    {
        if (IsHidden)
            return false;
        Hide();
        return true;
    }
}

/// <summary>A title, or a stat with its value or the range of its values.</summary>
public sealed class UI_PetScrollItem : ScrollViewSlot
{
    public SceneObject m_RandomTitle, m_StatInfo;
    public Label m_RandomStat, m_Stat, m_StatNum;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not PetScrollData row)
            return;

        var isTitle = row.RandomStatusTitle.Length > 0;
        (m_RandomTitle.Active, m_StatInfo.Active, m_RandomStat.Text) = (isTitle, !isTitle, row.RandomStatusTitle);
        if (row is not { MinStatusObjectData: { } least, MaxStatusObjectData: { } most })
            return;

        m_Stat.Text = least.Name;
        m_StatNum.Text = least == most ? least.GetDisplayString() : $"{least.GetDisplayString()}~{most.GetDisplayString()}";
    }
}
