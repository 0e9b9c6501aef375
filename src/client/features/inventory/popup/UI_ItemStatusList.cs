/*
 * Writes the stats of an item into a fixed set of text lines. UpdateView_Status lists one item,
 * and UpdateView_StatusCompareStep pairs the stats of two items and shows a point on the way
 * between them. Both first hide every line, then pass one counter by reference through the
 * sections, where Take hands out the next line and advances it. The final counter is the number of
 * lines shown and sets the size of the scroll view, so the order of the sections is the order on
 * screen.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;
using static UI_StatusTextBase;

/// <summary>An item's fixed stats, its random options and those that its level opens; or how a step of growth changes them.</summary>
public sealed class UI_ItemStatusList : BComponent
{
    public const int STATUS_COUNT = 8;

    private const int MostLockedLines = 4;

    public static readonly Color STATUS_RANDOM_NAME_COLOR = Extension.FromBytes(170, 190, 255, 255);
    public static readonly Color STATUS_RANDOM_VALUE_COLOR = STATUS_RANDOM_NAME_COLOR;
    public static readonly Color STATUS_OPEN_RANDOM_NAME_COLOR = STATUS_RANDOM_NAME_COLOR;
    public static readonly Color STATUS_OPEN_RANDOM_VALUE_COLOR = STATUS_RANDOM_NAME_COLOR;
    public static readonly Color STATUS_UNOPEN_RANDOM_VALUE_COLOR = Extension.FromBytes(255, 50, 0, 255);
    public static readonly Color STATUS_OPTION_TRANSFER_MAIN_COLOR = STATUS_RANDOM_NAME_COLOR;
    public static readonly Color STATUS_OPTION_TRANSFER_MATERIAL_COLOR = Extension.FromBytes(19, 255, 235, 255);

    /// <summary>
    /// Its length is the limit of what can be shown: stats that find no line left are dropped
    /// without notice.
    /// </summary>
    public UI_StatusText[] m_statusTextList = [];
    [Optional] public UI_ScrollViewTemplate? m_scrollTemplate;

    private static StatusDataTable Stats => StatusDataTable.instance;

    /// <summary>
    /// Needed before each refill, since Take only switches lines on; lines of a longer earlier list
    /// would otherwise stay visible.
    /// </summary>
    public void Disabled_Status()
    {
        foreach (var line in m_statusTextList)
            line.SetActiveObject(false);
    }

    public void InitStatusScroll()
    {
        if (m_scrollTemplate.Exists())
            m_scrollTemplate.Ensure(0, false);
    }

    public void UpdateView_Status(InvenItemClient item, InvenItemClient? originalItem, bool isPictorial)
    {
        Disabled_Status();
        var line = 0;
        var (isWing, isSoulItem) = (item.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_WING, item.itemData.Type == E_ITEM_TYPE.SOUL_ITEM_EQUIP);
        foreach (var stat in Stats.GetStatus_Fixed(item, true, false))
        {
            if (!Take(ref line, out var text))
                break;

            // isPictorial therefore matters only for wings and soul items; other items use the
            // plain form.
            if (isWing || isSoulItem)
                text.UpdateView(stat.Name, STATUS_NAME_COLOR, stat, STATUS_VALUE_COLOR, isPictorial, isWing, isSoulItem);
            else
                text.UpdateView(stat.Name, STATUS_NAME_COLOR, stat, STATUS_VALUE_COLOR);
        }
        foreach (var (position, stat) in Stats.GetStatus_Random(item, false).Index())
        {
            if (!Take(ref line, out var text))
                break;

            text.UpdateView(stat);
            // The position in the random list is also used as the position in the original item's
            // options, so both must have the same order. A stat that merely moved to another
            // position is marked as new.
            if (originalItem is not null && text is UI_StatusTextForItemInfoPopup marked && !HadOption(originalItem, position, stat))
                marked.SetNewOptionMarker();
        }
        foreach (var stat in Stats.GetStatus_LevelOpenRandom(item, false))
        {
            if (Take(ref line, out var text))
                text.UpdateView(stat.Name, STATUS_OPEN_RANDOM_NAME_COLOR, stat, STATUS_OPEN_RANDOM_VALUE_COLOR);
        }
        UpdateView_UnOpenText(ref line, item);
        UpdateScrollView(line);
    }

    /// <summary>Shows the way from <paramref name="other"/>, the item now, to <paramref name="item"/>, as the step runs from 0 to 1.</summary>
    public void UpdateView_StatusCompareStep(InvenItemClient? item, InvenItemClient? other, float step, bool enchant, bool isEthosEquip)
    {
        Disabled_Status();
        var line = 0;
        Compare(one => Stats.GetStatus_Fixed(one, enchant, isEthosEquip), isFixed: true);
        Compare(one => Stats.GetStatus_Random(one, isEthosEquip), isFixed: false);
        // Follows the random options so that the marked lines stand directly below them. It needs
        // both items, as it compares their data slot by slot.
        if (item is not null && other is not null)
            MarkAddedOptions(ref line, item.itemData, other.itemData);
        Compare(one => Stats.GetStatus_LevelOpenRandom(one, isEthosEquip), isFixed: false);
        // Takes the item as it is now, so the locked lines match its present level and not the
        // level after the step.
        UpdateView_UnOpenText(ref line, other);
        UpdateScrollView(line);

        void Compare(Func<InvenItemClient, List<StatusObjectData>> statsOf, bool isFixed) =>
            UpdateViewText(ref line, item is null ? [] : statsOf(item), other is null ? [] : statsOf(other), step, isFixed);
    }

    public void UpdateView(List<StatusObjectData> items)
    {
        Disabled_Status();
        var line = 0;
        // With nothing to compare against, step 1 shows the stats at their final values.
        UpdateViewText(ref line, items, [], 1, true);
    }

    public void UpdateView_UnOpenText(ref int line, InvenItemClient? item)
    {
        if (item is null)
            return;

        // The limit applies to the rows read, not to the lines shown. If the first four rows open
        // at levels 10, 20, 30 and 40, an item of level 25 shows two lines, and a fifth row is not
        // looked at.
        foreach (var option in ItemOptionOpenDataTable.instance.GetItemOpetionOpenList(item.itemData.Index).Take(MostLockedLines))
        {
            if (option.openLevel > item.level && Take(ref line, out var text))
                text.UpdateView(option.limitLevelText, STATUS_UNOPEN_RANDOM_VALUE_COLOR, "", STATUS_VALUE_COLOR, "");
        }
    }

    /// <summary>
    /// Pairs stats by Index and then shows what is left of items2 as lost. A, A, B against A, C
    /// gives A with A, A with nothing, B with nothing, and lastly C as lost. It removes the matches
    /// from items2, so the caller must pass a list that may be changed.
    /// </summary>
    public void UpdateViewText(ref int line, List<StatusObjectData> items1, List<StatusObjectData> items2, float step, bool fixed_option)
    {
        foreach (var stat in items1)
        {
            var before = items2.Find(other => other.Index == stat.Index);
            SetComparedLine(ref line, stat, before, step, fixed_option);
            // Without this a matched stat would appear again among the lost ones, and a duplicate
            // would pair with it twice. If there was no match, null removes nothing.
            items2.Remove(before!);
        }
        foreach (var lost in items2)
            SetComparedLine(ref line, null, lost, step, fixed_option);
    }

    public void SetLine(ref int line, StatusObjectData data, string value, string AddValue, bool fixed_option)
    {
        if (!Take(ref line, out var text))
            return;

        if (fixed_option)
            text.UpdateView(data.Name, STATUS_NAME_COLOR, value, STATUS_VALUE_COLOR, AddValue);
        else
            text.UpdateView(data.Name, value, data.OptionGrade, AddValue);
    }

    public void UpdateScrollView(int itemCount)
    {
        if (m_scrollTemplate.Exists())
            m_scrollTemplate.Resize(itemCount);
    }

    /// <summary>
    /// A position past the end yields option 0. If the pool has no such option, the comparison with
    /// null is false and the stat counts as new.
    /// </summary>
    private static bool HadOption(InvenItemClient item, int position, StatusObjectData stat) =>
        ItemOptionDataTable.instance.GetItemFromPool((int)item.options.ElementAtOrDefault(position))?.StatusIndex == stat.Index;

    private void SetComparedLine(ref int line, StatusObjectData? after, StatusObjectData? before, float step, bool isFixed)
    {
        // Any text here asks for the difference apart from the value.
        var difference = " ";
        var value = StatusObjectData.GetDisplayStringWithOtherStep(after, before, step, ref difference);
        // At least one of the two must be given. Name and grade come from the new stat, or from
        // the old one if it is lost.
        SetLine(ref line, after ?? before!, value, difference, isFixed);
    }

    /// <summary>
    /// A slot counts as added when it was exactly 0 before and is above 0 after: 0 to 12 is marked,
    /// 5 to 7 is not.
    /// </summary>
    private void MarkAddedOptions(ref int line, ItemDataBlock.Handle after, ItemDataBlock.Handle before)
    {
        for (var i = 0; i < ItemDataBlock.Handle.ref_option_random_index_count; i++)
        {
            if (after.ref_option_random_index(i) <= 0 || before.ref_option_random_index(i) != 0)
                continue;
            // Checked before Take, so that a line of another kind is neither shown nor counted.
            // Past the last line the element is null, which ends the loop too.
            if (m_statusTextList.ElementAtOrDefault(line) is not UI_StatusTextForEquipDevelopUpgrade text)
                return;

            Take(ref line, out _);
            text.SetNewOptionMarker();
        }
    }

    /// <summary>Shows the next line; false when all are in use.</summary>
    private bool Take(ref int line, [NotNullWhen(true)] out UI_StatusText? text)
    {
        text = m_statusTextList.ElementAtOrDefault(line);
        if (!text.Exists())
            return false;

        text.SetActiveObject(true);
        // Advances only on success, so once the lines run out the counter stays at the number in
        // use.
        line++;
        return true;
    }
}
