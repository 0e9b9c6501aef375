/*
 * Fills a popup with a title, an icon and stat lines for something gained. The UpdateView
 * overloads for a socket and an attribute look up a table row by index and leave the popup as it
 * is when there is none. They and the collection popup derived from this one draw through
 * ShowHeader and ShowStat. ShowIfAttributeAwoke decides by itself whether to open the popup.
 */
using Engine;

/// <summary>Tells of what an item has gained: the option of a polishing socket, or an attribute.</summary>
public class UI_PolishingActivePopup : UIPopup
{
    public Label m_Title;
    public Image m_ImageIcon;
    public UI_StatusText m_Status;
    public Button m_ButtonOk;

    /// <summary>Opens it for an item that has just reached the grade at which its attribute counts.</summary>
    public static void ShowIfAttributeAwoke(InvenItemClient? item)
    {
        // The grade must equal the configured one, not just reach it: with 3 configured, grade 3
        // opens the popup and grade 4 does not. A null item fails the pattern.
        if (item is { AttributeOptionData: not null } && item.grade == CommonConfigDataTable.instance.FindIntValue("AttributeAvailableItemGrade", 0))
            UIManager.instance.New<UI_PolishingActivePopup>().UpdateView(item.AttributeOptionIndex);
    }

    public void UpdateView(InvenItemClient item, int atIndex)
    {
        // atIndex is a position in the item's OptionIndices and must lie within it; the number
        // found there is the table key.
        if (!ItemPolishDataTable.instance.OptionDataDictionary.TryGetValue((int)item.Polishing.OptionIndices[atIndex], out var option))
            return;

        ShowHeader(TextEnum.UI_PolishingActivePopup_3179.Text(), option.IconPolish);
        ShowStat(m_Status, option.RefStatusIndex, option.Value);
    }

    public void UpdateView(uint attributeOptionIndex)
    {
        if (AttributeOptionDataTable.instance.GetData((int)attributeOptionIndex) is not { } option)
            return;

        ShowHeader(TextEnum.UI_ATTRIBUTE_ITEM_INFO_2.Text(option.GetAttributeText()), option.AttributeIcon);
        ShowStat(m_Status, option.StatusIndex, option.StatusValue);
    }

    public void btnOk_Click() => Close();

    protected static void ShowStat(UI_StatusText line, int statusIndex, float value)
    {
        var stat = StatusObjectData.Create(statusIndex, value);
        line.SetActiveObject(true);
        line.UpdateView(stat.Name, UI_StatusTextBase.STATUS_NAME_COLOR, stat, UI_StatusTextBase.STATUS_VALUE_COLOR);
    }

    protected void ShowHeader(string title, string icon)
    {
        m_Title.Text = title;
        ItemLooks.SetSprite(m_ImageIcon, icon);
    }
}

/// <summary>Tells of an attribute collection that has been activated, with up to three of its stats.</summary>
public sealed class UI_PolishingActiveItemAttributePopup : UI_PolishingActivePopup
{
    public UI_StatusText m_Status1;
    public UI_StatusText m_Status2;

    public void UpdateView(ItemAttributeCollectionData attributeCollection)
    {
        ShowHeader(attributeCollection.Desc, AttributeInfoDataTable.instance.GetItemFromPool((int)attributeCollection.AttributeOptionType)?.IconRect ?? "");
        // Keys of 0 or less are dropped first, so they use up no line. Zip ends with the shorter
        // side: five stats show the first three, and two stats leave m_Status2 untouched.
        foreach (var (stat, line) in attributeCollection.StatusData.Where(stat => stat.Key > 0).Zip([m_Status, m_Status1, m_Status2]))
            ShowStat(line, stat.Key, stat.Value);
    }
}
