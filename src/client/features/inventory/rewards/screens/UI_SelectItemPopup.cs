/*
 * Lists the inventory items that fit the current craft selection and reports the player's choice
 * through OnClosed. WhenStarted reads the craft state from UserDataStorage and fills the list; a
 * click opens a UI_RewardPopup, whose select or release event leads to Finish. The close and back
 * buttons end in Finish too, so listeners also hear of a cancel.
 */
using Engine;

/// <summary>The items that can be the material of a conversion; the player chooses one, or releases his choice.</summary>
public sealed class UI_SelectItemPopup : UIPopup
{
    public sealed class ClosingEventArgs : EventArgs
    {
        /// <summary>
        /// This tells a release from a cancel, as Item is null for both: a release carries Ok,
        /// while a plain new() keeps Cancel.
        /// </summary>
        public DialogResults Result { get; init; } = DialogResults.Cancel;

        /// <summary>Null for a release or a cancel.</summary>
        public ItemClient? Item { get; init; }
    }

    private const E_RESULT ItemIsLocked = (E_RESULT)(-421);

    public Label m_EmptyText;
    [Rows(typeof(UI_Convert_SelectedListItem))] public UI_ScrollViewTemplate m_scrollView;

    public XAction<ClosingEventArgs> OnClosed { get; } = new();

    private static CraftInformation Craft => UserDataStorage.CraftInfo.Value;

    public void OnClickSlot(InvenItemClient item)
    {
        if (item.isLock)
        {
            UI_BMessageBox.Show(ItemLooks.Text(TextEnum.MSG_TITLE_NOTICE), ErrorMessageTable.instance.GetDescription(ItemIsLocked));
            return;
        }

        // Show gives null only for a type other than RewardItem or InvenItemClient, so it cannot
        // be null here.
        var host = UI_RewardPopup.Show(item, true, null)!;
        if (!host.ItemInfoPopup.Exists())
            return;

        // Items are compared by serial. With nothing selected the left side is null, which equals
        // no serial, so the popup offers to select.
        var isChosen = Craft.SelectedItem?.invenItemClient?.serial == item.serial;
        host.ItemInfoPopup.SetSelectButton(!isChosen);
        (isChosen ? host.ItemInfoPopup.OnRelease : host.ItemInfoPopup.OnSelect).Add((_, _) =>
        {
            host.Close();
            Finish(new() { Result = DialogResults.Ok, Item = isChosen ? null : item });
        });
    }

    public void OnClickClose() => Finish(new());

    public override bool OnDownBackButton()
    {
        OnClickClose();
        return true;
    }

    protected override void WhenStarted()
    {
        var items = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()
            .GetConvertItems(Craft.SelectedConvertItemIndex, Craft.SelectedCraftDataIndex, Craft.SelectedConvertItemAttribute);
        m_scrollView.SetData(items);
        // FindIndex gives -1 if nothing is selected or the selected item is not in the list.
        m_scrollView.SetSelectedDataIndex(items.FindIndex(static item => item.serial == Craft.SelectedItem?.invenItemClient?.serial));
        m_scrollView.SetOnClickSlot((_, item) => OnClickSlot((InvenItemClient)item!));
        m_EmptyText.Owner.Active = items.Count == 0;
        // The pattern needs a recipe with at least one material; the first one's name and the
        // minimum level go into the text.
        if (CraftDataTable.instance.GetItemFromPool(Craft.SelectedCraftDataIndex) is { Materials: [var wanted, ..] } recipe)
            m_EmptyText.Text = TextEnum.UI_Reward_NothingToConvert.Text(wanted.CreateItem()?.Name, recipe.LevelMin);
    }

    private void Finish(ClosingEventArgs result)
    {
        // Listeners are called before Close, while this popup is still open.
        OnClosed.DoEach(result);
        Close();
    }
}
