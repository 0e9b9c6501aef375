/*
 * Lists the item sets of the selected character's class by group, shows one set in detail and asks
 * for it to become the applied one. UI_PictorialBookEffect_List loads the groups in WhenStarted
 * and sends each selection through lst_Click, which rebuilds the rows and the detail pane. A row
 * reports its click through the callback carried in its Row record. The select button only sends a
 * request; the view follows when OnCharacterSetItemChanged fires.
 */
using Engine;

/// <summary>The item sets of the character's class, and the choice of the one whose bonus counts.</summary>
public sealed class UI_PictorialBookEffect_Popup : UIPopup
{
    public override void Close()
    {
        base.Close();
        // The rows read these marks through IsNewItemSet while the popup is up, so they are
        // cleared on closing and not on opening.
        IndicatorManager.ItemSetIndicatorInformation.ClearNewItemSet();
    }

    public void OnClickClose() => Close();

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);
}

/// <summary>The groups of sets, and beside them the pieces and bonuses of one set.</summary>
public sealed class UI_PictorialBookEffect_List : BComponent
{
    private const int SmallestSet = ItemSetIndicatorInformation.SmallestSet;
    private static readonly Color MissingColor = Color.FromRgb(0x8D8D8D);

    /// <summary>
    /// Filled by WhenStarted; Sets reads through it, so UpdateView and the click handlers need it
    /// filled first.
    /// </summary>
    private CharacterObjectData m_CharacterObjectData = null!;
    private List<ItemSetGroupData> m_GroupDatas = [];
    /// <summary>
    /// Zero or less stands for no set, and btnSelect_Click then sends nothing.
    /// </summary>
    private int m_SelectedItemSetIndex = -1;

    public UI_ScrollViewTemplate m_ScrollView;
    public SceneObject m_Detail;
    public Label m_TextSetName, m_TextSetOptionNames, m_TextSetOptionValues, m_TextTip;
    public Label[] m_TextSetItemNames = [];
    public Image[] m_SetItemIcons = [];
    public SceneObject[] m_SetItemWearCheck = [];
    public Button m_ButtonSelect;

    private CharacterObjectData.ItemSetInformation Sets => m_CharacterObjectData.ItemSetInfo;

    public void UpdateView()
    {
        m_TextTip.Text = $"{TextEnum.SetEffectTip1.Text()}\n{TextEnum.SetEffectTip2.Text()}";
        // The applied set goes first. Without one, the first index above 0 in group order is
        // taken: groups holding [0, 12] and [15] give 12. If there is none, lst_Click gets 0.
        lst_Click(Sets.SelectedSetIndex > 0 ? (int)Sets.SelectedSetIndex : m_GroupDatas.SelectMany(static group => group.SetIndices).FirstOrDefault(static set => set > 0));
    }

    /// <summary>Shows the first set that can be applied, for the tutorial.</summary>
    public void SelectFirstSetItem()
    {
        if (ItemSetIndicatorInformation.FindApplicable() is not (> 0 and var usable))
            return;

        lst_Click(usable);
        // The list scrolls by group, so the set is turned into the row of the group that holds it.
        // A set in no group gives -1 and the list stays where it is.
        if (m_GroupDatas.FindIndex(group => group.SetIndices.Contains(usable)) is >= 0 and var row)
            m_ScrollView.Ensure(row, false);
    }

    public void btnSelect_Click()
    {
        // Nothing is sent for a set that is already applied, nor while no set is selected.
        if (m_SelectedItemSetIndex > 0 && m_SelectedItemSetIndex != Sets.SelectedSetIndex)
            PacketFlow_Item.CS_CharacterSetCurrentItemSet(m_CharacterObjectData.CharacterNumber, (uint)m_SelectedItemSetIndex, PresetHandler.CurrentPresetType);
    }

    protected override void WhenStarted()
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        (m_CharacterObjectData, m_GroupDatas) = (character, ItemSetDataTable.instance.GetSetGroups(character.CharacterTableIndex));
        // Subscribed after the character and groups are filled, because the handler redraws from
        // both.
        WhileAlive.Add(CharacterManager.instance.OnCharacterSetItemChanged, characterObjectData_SetItemChanged);
        UpdateView();
    }

    private void characterObjectData_SetItemChanged(CharacterObjectData character)
    {
        // Must come before the banner: UpdateView moves m_SelectedItemSetIndex to the applied set,
        // and the banner is given that index.
        UpdateView();
        UI_SetEffectBanner.Show<UI_ChangedSetEffect>(m_SelectedItemSetIndex);
    }

    private void lst_Click(int itemSetIndex)
    {
        m_SelectedItemSetIndex = itemSetIndex;
        // Each row holds both the shown and the applied index, so a change of either needs new
        // rows.
        m_ScrollView.SetData(m_GroupDatas.Select(group => new UI_PictorialBookEffect_ListItem.Row(group, itemSetIndex, (int)Sets.SelectedSetIndex, lst_Click)));
        UpdateView_SelectedItemInfo(ItemSetDataTable.instance.GetSetItem(itemSetIndex));
    }

    private void UpdateView_SelectedItemInfo(ItemSetData? set)
    {
        m_Detail.Active = set is not null;
        if (set is null)
            return;

        var (grade, pieces) = (ItemSetDataTable.instance.GetGradeAtSetGroupData(set.Index), ItemSetIndicatorInformation.CountPieces(set.Index));
        m_TextSetName.Text = $"<color={ItemDataTable.GetGradeColorHexString(grade)}>[{ItemDataTable.GetGradeText(grade)}] {set.ItemSetName}</color>";
        ShowPieces(ItemSetDataTable.instance.GetSetItems(set.Index), grade);
        ShowBonuses(set, pieces);
        // The button shows only for a set with enough pieces for its first bonus that is not
        // applied yet.
        m_ButtonSelect.ShowIf(pieces >= SmallestSet && set.Index != Sets.SelectedSetIndex);
    }

    private void ShowPieces(List<ItemDataBlock.Handle> pieces, int grade)
    {
        // Labels, icons and checks are parallel arrays, and the labels set the count. With five
        // labels and three pieces the last two are blanked and their icons hidden; pieces beyond
        // the labels are not shown.
        foreach (var (i, name) in m_TextSetItemNames.Index())
        {
            var isOwned = i < pieces.Count && Sets.UsedItemIndices.Contains((uint)pieces[i].Index);
            name.Text = i < pieces.Count ? pieces[i].ItemName : "";
            // Name and icon share one colour: the grade's for an owned piece, grey for a missing
            // one.
            name.Color = m_SetItemIcons[i].Color = isOwned ? ItemDataTable.GetGradeColor(grade, E_ITEM_SUB_TYPE.NONE) : MissingColor;
            (m_SetItemIcons[i].Owner.Active, m_SetItemWearCheck[i].Active) = (i < pieces.Count, isOwned);
        }
    }

    private void ShowBonuses(ItemSetData set, int pieces)
    {
        (TextEnum Format, StatusObjectData Stat)[] bonuses =
        [
            (TextEnum.SetEffectOption1, StatusObjectData.Create(set.StatusIndex01, set.StatusValue01)),
            (TextEnum.SetEffectOption2, StatusObjectData.Create(set.StatusIndex02, set.StatusValue02)),
            (TextEnum.SetEffectOption3, StatusObjectData.Create(set.StatusIndex03, set.StatusValue03)),
        ];
        // Names and values are joined from the same array in the same order, so that line i of one
        // label belongs to line i of the other.
        m_TextSetOptionNames.Text = string.Join('\n', bonuses.Select((bonus, i) => bonus.Format.Text(ColorOf(i), bonus.Stat.Name)));
        m_TextSetOptionValues.Text = string.Join('\n', bonuses.Select((bonus, i) => $"<color={ColorOf(i)}>+ {bonus.Stat.GetDisplayString()}</color>"));

        // The first bonus lights up at SmallestSet pieces, the second at one more and the third at
        // two more; below that it takes the colour for grade -1.
        string ColorOf(int bonus) => pieces >= SmallestSet + bonus ? ItemDataTable.GetGradeColorHexString_On() : ItemDataTable.GetGradeColorHexString(-1);
    }
}

/// <summary>A group of sets, one for each grade.</summary>
public sealed class UI_PictorialBookEffect_ListItem : ScrollViewSlot
{
    public Label m_TextName;
    public UI_ItemSlotHolder[] m_Items = [];

    public sealed record Row(ItemSetGroupData Group, int ShownSet, int AppliedSet, Action<int> OnClick);

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not Row row)
            return;

        m_TextName.Text = row.Group.Name;
        // Holders and sets are paired by position, up to the shorter of the two. An index of 0
        // hides its holder but keeps the position, so later sets do not shift.
        foreach (var (holder, set) in m_Items.Zip(row.Group.SetIndices))
        {
            holder.SetActiveObject(set > 0);
            holder.SetOnClick(_ => row.OnClick(set));
            if (set > 0)
                holder.UpdateView(Entry(row, set));
        }
    }

    private static SetItem Entry(Row row, int set)
    {
        // Enough pieces for the first bonus enables the entry. It also brings the red dot while no
        // set is applied; a set marked as new has the dot either way.
        var isUsable = ItemSetIndicatorInformation.CountPieces(set) >= ItemSetIndicatorInformation.SmallestSet;
        return new()
        {
            SetItem_GroupIndex = row.Group.Index,
            SetItem_Index = set,
            SetItem_Grade = ItemSetDataTable.instance.GetGradeAtSetGroupData(set),

            // While none is applied, the red dot that leads here means any of them.
            SetItem_New = IndicatorManager.ItemSetIndicatorInformation.IsNewItemSet((uint)set) || isUsable && row.AppliedSet == 0,
            SetItem_Applied = set == row.AppliedSet,
            SetItem_Selected = set == row.ShownSet,
            Setitem_Enabled = isUsable,
        };
    }
}
