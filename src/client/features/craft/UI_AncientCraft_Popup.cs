/*
 * Pages through a chain of conversion recipes. Set fills the page from one recipe and keeps it in
 * m_CraftData, from which the two step properties look up the neighbours. The arrows call Set
 * again without saving, so m_ItemIndex still names the first item. A successful Set must come
 * before any click, since the handlers read m_CraftData.
 */
using Engine;

/// <summary>One step of the chain of conversions that an item lies on, with arrows to the steps before and after.</summary>
public sealed class UI_AncientCraft_Popup : UIPopup
{
    private CraftData m_CraftData = null!;
    private uint m_ItemIndex;

    public UI_ItemSlotHolder m_SelectedItemSlotHolder, m_ItemSlotHolder;
    public SceneObject m_FXSlotHolderLeft, m_FXSlotHolderRight, m_Notice, m_BeforePage, m_AfterPage;
    public UI_ScrollViewTemplate m_ScrollView;

    private CraftData? PreviousStep => CraftDataTable.instance.GetItemsAtCompletionRefIndex(m_CraftData.MaterialRefIndex1);
    private CraftData? NextStep => CraftDataTable.instance.GetItemsAtCompletionMaterialMaterialRefIndex(m_CraftData.CompletionRefIndex, E_ATTRIBUTE_OPTION_TYPE.NONE);

    /// <param name="save">The step begins with the item that the player is looking at; its mark follows it through the pages.</param>
    public void Set(CraftData? craftData, bool save)
    {
        // Without a neighbour or a first material the present page stays as it is.
        if (craftData is not { Materials: [var source, ..] })
            return;

        m_CraftData = craftData;
        if (save)
            m_ItemIndex = source.ItemIndex;
        var product = craftData.CreateProduct();
        m_SelectedItemSlotHolder.ShowReward(source.CreateItem());
        m_ItemSlotHolder.ShowReward(product);
        m_Notice.Active = m_FXSlotHolderLeft.Active = source.ItemIndex == m_ItemIndex;
        m_FXSlotHolderRight.Active = product?.invenItemClient?.index == m_ItemIndex;
        (m_BeforePage.Active, m_AfterPage.Active) = (PreviousStep is not null, NextStep is not null);
        // The first material is left out because it already stands in the slot as the source item.
        m_ScrollView.SetData(craftData.Materials.Skip(1).Select(static material => UI_Craft_MaterialSlot.Cell.Of(material, 1) with { IsKeptOnFailure = false }));
    }

    public void OnClickBefore() => Set(PreviousStep, save: false);

    public void OnClickAfter() => Set(NextStep, save: false);

    public void OnClickGoToCraft()
    {
        if (!UtilCode.IsFirstTouch)
            return;

        UserDataStorage.LinkToContentsInfo.Value.Call(m_CraftData.CraftType == CraftTabType.Craft ? ContentsLinks.CRAFT : ContentsLinks.ANCIENTCRAFT, null, m_CraftData.Index, false);
        // Closes only if following the link has not already removed the popup.
        if (this.Exists())
            Close();
    }
}
