/*
 * Shows the contents of a reward as scroll lists whose entries open popups of their own.
 * UI_RewardPopupDetail stores parent, link flag and layer in Initialize, because a later click
 * reads them to decide how UI_RewardPopupUtility opens the entry. UI_RewardPopupDetail_Fix divides
 * its entries into two lists by IsFixedReward. Both add themselves to LinkToContentsInfo's delete
 * list once an entry has been clicked.
 */
using Engine;

/// <summary>Lists what a reward may hold; each entry can be opened in turn.</summary>
public sealed class UI_RewardPopupDetail : UIPopup
{
    private SceneObject? m_Parent;
    private bool m_EnableLinkToContents = true;

    /// <summary>Where the entries open; <see cref="UIFrame.Layer.OBJECT"/> leaves them on their own layer.</summary>
    private UIFrame.Layer m_FixLayer;

    [Rows(typeof(UI_ItemSlotHolder))] public UI_ScrollViewTemplate lstReward;

    public static UI_RewardPopupDetail Show(List<RewardItem> rewards, bool enableLinkToContents, SceneObject? parent) =>
        Show(rewards, enableLinkToContents, parent, UIFrame.Layer.OBJECT);

    public static UI_RewardPopupDetail ShowLayer(List<RewardItem> rewards, UIFrame.Layer layer) => Show(rewards, true, null, layer);

    /// <summary>Fills a list that stands inside another popup.</summary>
    public void ItemBoxInfoShow(List<RewardItem> rewards, bool enableLinkToContents, SceneObject? parent) =>
        Initialize(rewards, enableLinkToContents, parent, UIFrame.Layer.OBJECT);

    public void SetDestroy() => lstReward.SetOnClickSlot(null);

    public override bool OnDownBackButton()
    {
        // Only the instance that UIManager has loaded leaves the press to the base class. A list
        // filled through ItemBoxInfoShow inside another popup drops its click handler and returns
        // false instead.
        if (UIManager.instance.GetLoadedUI<UI_RewardPopupDetail>() == this)
            return base.OnDownBackButton();
        SetDestroy();
        return false;
    }

    private static UI_RewardPopupDetail Show(List<RewardItem> rewards, bool enableLinkToContents, SceneObject? parent, UIFrame.Layer layer)
    {
        // GetOrNew can return a popup that is already in use, so Initialize overwrites every field
        // and does not rely on the defaults.
        var popup = UIManager.instance.GetOrNew<UI_RewardPopupDetail>();
        popup.Initialize(rewards, enableLinkToContents, parent, layer);
        UI_RewardPopupUtility.RaiseOverQuestReward(popup);
        return popup;
    }

    private void Initialize(List<RewardItem> rewards, bool enableLinkToContents, SceneObject? parent, UIFrame.Layer layer)
    {
        var missions = SpecialMissionGroupDataTable.instance;
        (m_Parent, m_EnableLinkToContents) = (parent, enableLinkToContents);
        // OBJECT stands for "no fixed layer", and only then may the return mission supply one. A
        // caller that passes USER keeps USER, whatever the missions say.
        m_FixLayer = layer == UIFrame.Layer.OBJECT && missions.CanOpenNewReturnMissionUI() ? missions.GetNewReturnMissionRewardOpenLayer() : layer;
        lstReward.SetData(rewards);
        lstReward.SetOnClickSlot((_, entry) => lstReward_Click((RewardItem)entry!));
    }

    private void lstReward_Click(RewardItem entry)
    {
        // An item at level 0 is set to level 1 before its popup reads it. A moonstone keeps its 0,
        // and an entry with no item skips this step.
        if (entry.invenItemClient is { level: 0, itemData.Type: not E_ITEM_TYPE.MOONSTONE } item)
            item.level = 1;
        if (m_FixLayer != UIFrame.Layer.OBJECT)
            UI_RewardPopupUtility.ShowPopupFixLayer(entry, m_FixLayer);
        else
            UI_RewardPopupUtility.ShowPopup(entry, 0, m_EnableLinkToContents, m_Parent);
        UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
    }
}

/// <summary>What a reward always gives, and what it may give.</summary>
public sealed class UI_RewardPopupDetail_Fix : UIPopup
{
    [Rows(typeof(UI_ItemSlotHolder))] public UI_ScrollViewTemplate m_FixRewardItemsScroll, m_RandomRewardItemsScroll;

    public static void RewardPopupDetailFixUiOpen(ItemClient? item)
    {
        if (item is not RewardItem reward || !UI_RewardPopupUtility.CanShow(reward))
            return;

        // The entries are those for the selected character. If the reward's type is ITEM, all of
        // them are marked as fixed, which leaves the random list empty and therefore hidden.
        var entries = UI_RewardPopupUtility.Expand(reward.info);
        // What is no package has nothing that could be drawn.
        if (reward.info.Type == E_REWARD_TYPE.ITEM)
            entries.ForEach(static entry => entry.IsFixedReward = true);
        UIManager.instance.GetOrNew<UI_RewardPopupDetail_Fix>().Open(entries);
    }

    public void Open(List<RewardItem> entries)
    {
        Fill(m_FixRewardItemsScroll, entries.Where(static entry => entry.IsFixedReward));
        Fill(m_RandomRewardItemsScroll, entries.Where(static entry => !entry.IsFixedReward));
    }

    /// <summary>A list without entries goes, and its heading with it.</summary>
    private void Fill(UI_ScrollViewTemplate list, IEnumerable<RewardItem> entries)
    {
        // The entries are a lazy filter that Any runs here and SetData receives again, so
        // IsFixedReward has to be set before Open is called.
        list.Owner.Parent!.Active = entries.Any();
        list.SetData(entries);
        list.SetOnClickSlot((_, entry) =>
        {
            UI_RewardPopupUtility.ShowPopup(entry as RewardItem, 0, true, null);
            UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
        });
    }
}
