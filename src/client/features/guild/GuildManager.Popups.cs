/*
 * Collects two kinds of notices on stacks and shows them one at a time. Each new notice restarts a
 * repeating timer that runs CheckMapTypeByMsg; a tick does nothing while the player is busy or off
 * the field, and otherwise shows one notice, shares before packages. A tick that finds nothing
 * left to show stops the timer. Both kinds are shown in the same rewards popup.
 */
using Engine;

/// <summary>What others have brought the guild. It waits until the player is free on a field; the latest comes first.</summary>
public sealed partial class GuildManager
{
    private const string RewardIcon = "Icon_Achievement_Guild";
    private const float RewardSeconds = 3;

    private readonly Stack<SC_GuildShareMaterial> m_GuildShareMaterialAddMsg = [];
    private readonly Stack<SC_ItemShopGuildReward> m_GuildItemShopGuildRewardBuyMsg = [];
    /// <summary>
    /// Concerns only the shares; package notices come regardless.
    /// </summary>
    private bool m_isShowGuildShareMaterialPop = true;

    public void AddGuildShareMaterialAddMsg(SC_GuildShareMaterial notice)
    {
        // With the option off, notices are dropped and not kept for later.
        if (!m_isShowGuildShareMaterialPop)
            return;
        m_GuildShareMaterialAddMsg.Push(notice);
        // The first check comes after 2 and further ones every 5. The restart also sets the pace
        // for notices that already wait on the other stack.
        RestartCheck(2, 5);
    }

    public void AddGuildItemShopGuildRewardMsg(SC_ItemShopGuildReward notice)
    {
        m_GuildItemShopGuildRewardBuyMsg.Push(notice);
        RestartCheck(0, 3);
    }

    /// <summary>The player's choice in the options.</summary>
    public void SetShowGuildShareMaterialPopup(bool isShow)
    {
        m_isShowGuildShareMaterialPop = isShow;
        // Waiting shares are thrown away, so turning the option on again does not bring them back.
        if (!isShow)
            m_GuildShareMaterialAddMsg.Clear();
    }

    public void CheckMapTypeByMsg()
    {
        // Returns with the timer still running, so the notices stay on their stacks and the next
        // tick tries again.
        if (!SceneManager.instance.IsFieldScene() || IsBusy())
            return;

        // One notice a tick. The timer is not stopped with the last notice but on the next free
        // tick, which finds both stacks empty.
        if (m_isShowGuildShareMaterialPop && m_GuildShareMaterialAddMsg.TryPop(out var share))
            ShowGuildShareMaterialAddMsg(share);
        else if (m_GuildItemShopGuildRewardBuyMsg.TryPop(out var package))
            ShowItemShopGuildReward(package);
        else
            CancelTimer(CheckMapTypeByMsg);
    }

    public void ShowGuildShareMaterialAddMsg(SC_GuildShareMaterial notice)
    {
        // What indexValue refers to depends on the reason: a shop product for a purchase, an item
        // for a random box. An unlisted reason leaves the source empty, but the popup still opens.
        var source = notice.rewardWhy switch
        {
            E_REWARD_WHY.SHOP_BUY => GetProductName(notice.indexValue),
            E_REWARD_WHY.ELITE_INDUN_CLEAR => TextEnum.MESSAGE_UIPageList_23.Text(),
            E_REWARD_WHY.RANDOMBOX_ITEM => ItemDataTable.instance.GetItemFromPool(notice.indexValue) is { IsNull: false } item ? item.ItemName : "",
            E_REWARD_WHY.GUILD_WAR_MATCHUP => TextEnum.UI_GuildMain_479.Text(),
            _ => "",
        };
        // Amounts of zero are left out: 500 gold, 0 relics and 3 emeralds give two entries.
        var rewards = new (E_REWARD_TYPE Type, long Amount)[]
        {
            (E_REWARD_TYPE.GUILD_SHARE_GOLD, notice.addShareGold), (E_REWARD_TYPE.GUILD_SHARE_RELIC, notice.addShareRelicPiece),
            (E_REWARD_TYPE.GUILD_SHARE_EMERALD, notice.addShareEmerald),
        }.Where(static reward => reward.Amount != 0).Select(static reward => new RewardInformation(reward.Type, 1, (int)reward.Amount));
        OpenRewards().UpdateView(rewards, TextEnum.GUILD_REWARD_POPUP_02.Text(source), TextEnum.UI_GuildMain_528.Text(), RewardIcon, RewardSeconds);
    }

    public void ShowItemShopGuildReward(SC_ItemShopGuildReward notice)
    {
        var rewards = RewardItem.CreateRewardItems(notice.guildReward, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true, sorting: true);
        OpenRewards().UpdateView(
            rewards, TextEnum.UI_GUILD_PACKAGE_POPUP_MESSAGE_1.Text(notice.buyCharNick, GetProductName(notice.buyShopProductIndex)),
            TextEnum.SS_GUILD_PACKAGE_POST_MESSAGE_1.Text(), RewardIcon, RewardSeconds);
    }

    /// <summary>
    /// Opens the popup before the caller fills it with UpdateView.
    /// </summary>
    private static UI_RewardsPopup OpenRewards()
    {
        var popup = UIManager.instance.GetOrNew<UI_RewardsPopup>();
        popup.Open();
        return popup;
    }

    /// <summary>
    /// A product missing from the table gives an empty name, so the message can still be built.
    /// </summary>
    private static string GetProductName(int productIndex) => ShopProductDataTable.instance.GetData((uint)productIndex)?.Name ?? "";

    /// <summary>
    /// The rewards popup itself is among these, so one notice is not replaced by the next while it
    /// is still open.
    /// </summary>
    private static bool IsBusy() =>
        IsShown<UI_RewardItem_Popup>() || IsShown<UI_RewardsPopup>() || IsShown<UI_Quest_RewardView>() || IsShown<UI_CharacterInfo>() || IsShown<UI_MenuMain>()
        || !GameApp.instance.OpeningQueue.IsQuiet;

    /// <summary>
    /// A screen that is found but whose owner is no longer live does not count.
    /// </summary>
    private static bool IsShown<T>() where T : UIBase => PacketFlow.TryGetScreen<T>(out var screen) && screen.Owner.IsLive;

    private void RestartCheck(float first, float period)
    {
        // Without this, each notice would add another repeating check beside the running one.
        CancelTimer(CheckMapTypeByMsg);
        Every(first, period, CheckMapTypeByMsg);
    }
}
