/*
 * Presents the classes that follow the player's and starts the awakening into one of them. The
 * Select board draws up to two branches, and the Confirm board reuses its Show with a list of one;
 * a null list leads back to Info. Each AwakenJobUIInfo panel draws one branch and remembers its
 * node. AwakenJob sends the request for that node, after a question on the Select board only, and
 * then returns to Info.
 */
using Engine;

/// <summary>The branches of the player's class side by side, to awaken into one of them.</summary>
public class UI_AwakenBoard_Select : UI_AwakenBoard_Base
{
    public const int MAX_SELECT_CHAR_NUM = 2;

    public AwakenJobUIInfo[] m_AwakenJobUIInfos = [];

    /// <summary>
    /// Looked up afresh on each use, so it follows the player's class after an awakening; null
    /// while there is no player.
    /// </summary>
    protected static CharacterDataTree? PlayerNode => CharacterManager.instance.Player is var player && player.Exists()
        ? CharacterDataTable.instance.GetCharacterDataTree(player.CharacterData.CharacterTableIndex)
        : null;

    public override void UpdateView() => Show(PlayerNode?.GetLeapCharDataTress(withChildren: false, AwakenGrade.InvalidGrade));

    /// <param name="branches">Null leads back to the information board.</param>
    protected void Show(List<CharacterDataTree>? branches)
    {
        if (branches is null)
        {
            Parent!.SelectBoard(UI_Awaken.BoardType.Info);
            return;
        }

        // Zip stops at the shorter side: with two panels and one branch, the first is drawn and
        // the second is left untouched.
        foreach (var (panel, branch) in m_AwakenJobUIInfos.Zip(branches).Take(MAX_SELECT_CHAR_NUM))
            panel.UpdateView(branch);
    }
}

/// <summary>The only class that follows the player's, to awaken into it.</summary>
public sealed class UI_AwakenBoard_Confirm : UI_AwakenBoard_Select
{
    /// <summary>
    /// Wraps the single branch in a list, or passes null so that Show leads back to Info.
    /// </summary>
    public override void UpdateView() => Show(PlayerNode?.GetFirstLeapData() is { } branch ? [branch] : null);
}

/// <summary>One branch: the class, the specialisations that it brings, and the button that chooses it.</summary>
public sealed class AwakenJobUIInfo : BComponent
{
    private const float TooltipGap = 10;

    /// <summary>
    /// Kept from the last drawing, because AwakenJob runs on a later click and gets no argument.
    /// </summary>
    private CharacterDataTree? m_CharDataTree;

    public AwakenClassView m_Class;
    public UI_ScrollViewTemplate m_SpecializeList;
    public Box m_TooltipAnchor;

    public void UpdateView(CharacterDataTree node)
    {
        m_CharDataTree = node;
        if (CharacterDataTable.instance.GetItemFromPool(node.CharacterIndex) is { } record)
            m_Class.Show(record);
        m_SpecializeList.SetOnClickSlot(OnClickSpecializeSkillSlot);
        // A missing list counts as empty, so specialisations of an earlier branch do not remain.
        // Rows with a preview priority of 0 or less are left out.
        m_SpecializeList.SetData((SpecializeDataTable.instance.GetListByCharIndex(node.CharacterIndex) ?? [])
            .Where(static row => row.AwakenPreviewSkillPriority > 0)
            .Order(new SpecializeData_PriorityComparer())
            .Select(static row => new AddSpecializeSlotData(row)));
    }

    /// <summary>Asks first where there was another branch: what is not chosen now costs an item later.</summary>
    public void AwakenJob()
    {
        // Both the record and the screen above must be found, since the local function below
        // captures them. Without a drawn branch, index 0 is looked up.
        if (CharacterDataTable.instance.GetItemFromPool(m_CharDataTree?.CharacterIndex ?? 0) is not { } record || Owner.GetAbove<UI_Awaken>() is var boards && !boards.Exists())
            return;

        if (boards.CurrentBoardType == UI_Awaken.BoardType.Select)
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.AWAKEN_SYSTEM_MSG_22.Text(UtilCode.GetAwakenGradeText(record.Index), record.Name)).OnOK = Awaken;
        else
            Awaken();

        void Awaken()
        {
            PacketFlow_Awaken.Send_CS_CharacterAwake(record.Index);
            // Checked again because, after the question, this runs only when the player presses
            // OK, and the screen may be gone by then.
            if (boards.Exists())
                boards.SelectBoard(UI_Awaken.BoardType.Info);
        }
    }

    private void OnClickSpecializeSkillSlot(int index, object? data)
    {
        if (data is not AddSpecializeSlotData { SpecializeData: var row })
            return;

        // An index below 1 skips the lookup, and a null level gives the tooltip a cooldown of 0.
        var level = row.ActiveSkillLevelIndex >= 1 ? SkillDataTable.instance.GetSkillLevelData(row.ActiveSkillLevelIndex) : default;
        // Places the tooltip by the rows under the clicked one. Of five rows, a click on index 1
        // leaves 5 - 1 - 1 = 3 below; with rows 40 high, Y becomes 3 * 40 + 10 = 130.
        var rowsBelow = m_SpecializeList.ItemCount - 1 - index;
        // A click implies at least one child to measure, and the other rows are taken to be as
        // high as the first.
        m_TooltipAnchor.Place = m_TooltipAnchor.Place with { Y = m_SpecializeList.Children[0].Height * rowsBelow + TooltipGap };
        SkillTooltipManager.instance.ShowAwaken(row.Level, level.IsNull ? 0 : (int)level.CoolDown, row.Name, row.Desc, m_TooltipAnchor);
    }
}

/// <summary>
/// Wraps the row for the list, so that the slot and the click handler can recognise it by type.
/// </summary>
public sealed record AddSpecializeSlotData(SpecializeData SpecializeData);

/// <summary>A specialisation that a branch brings.</summary>
public sealed class UI_AwakenBoard_Select_AddSpecializeSlot : ScrollViewSlot
{
    public Image m_Icon;
    public Label m_Name, m_SkillType, m_Category;

    public AddSpecializeSlotData? CurAddSpecializeSlotData { get; private set; }

    public override void UpdateView(object? data, bool isSelected)
    {
        // Assigned before the check, so other data resets the property to null, though the labels
        // and icon keep their last content.
        CurAddSpecializeSlotData = data as AddSpecializeSlotData;
        if (CurAddSpecializeSlotData?.SpecializeData is not { } row)
            return;

        (m_Name.Text, m_SkillType.Text, m_Category.Text) = (row.Name, row.GetSpecializeSkillTypeText(), row.CategoryName);
        m_Icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.IconName);
    }
}
