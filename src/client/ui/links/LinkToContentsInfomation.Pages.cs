// The ways that only open a page, a shelf of the shop or a popup.
public partial class LinkToContentsInfomation
{
    /// <summary>The tab with which the achievements open; the screen forgets it.</summary>
    public AchieveTurnType AchieveType { get; set; } = AchieveTurnType.Max;

    /// <summary>The tower opens on the floor of the guild; the screen forgets it.</summary>
    public bool UseGuildFloor { get; set; }

    /// <summary>The difficulty with which the elite dungeons open, from 1, or -1; the screen forgets it.</summary>
    public int EliteDungeonPage { get; set; } = -1;

    /// <summary>
    /// One method serves two links, since Setting adds an entry for each link in the attribute. A
    /// link claimed by two methods would make Dictionary.Add throw while the constructor runs.
    /// </summary>
    [ContentsLink(ContentsLinks.FIELD, ContentsLinks.FIELDONQUEST)] private static void Field() => Pages.BackTo(1);

    [ContentsLink(ContentsLinks.MSGBOXPOPUP)]
    private void MsgBoxPopup(LinkToContentsData? linkToContentsData, int index)
    {
        // CallReservedInField passes null for the row. The way then ends before it sets the flag,
        // so Call still closes the listed screens.
        if (linkToContentsData is null)
            return;

        // Keeps the listed screens open under the message, because Call returns before DeleteUI.
        m_NoUseDeletePopup = true;
        UI_BMessageBox.Show(TextDataTable.instance.GetText(TextEnum.MSG_TITLE_NOTICE), linkToContentsData.SubLink);
    }

    [ContentsLink(ContentsLinks.ITEMINFOPOPUP)]
    private void ItemInfoPopup(LinkToContentsData? linkToContentsData, int index)
    {
        if (linkToContentsData is null)
            return;

        m_NoUseDeletePopup = true;
        // SubLink is converted to a number for the reward item here, while MsgBoxPopup shows the
        // same column as text.
        UI_RewardPopup.Show(RewardItem.CreateRewardItem(E_REWARD_TYPE.ITEM, linkToContentsData.SubLink.ToInt32(), 1, characterIndex: 0, isUnique: false), enableLinkToContents: true, null);
    }

    /// <summary>
    /// Static, so WayOf binds it with a null target; having no parameters, it is wrapped in a
    /// delegate that drops the row and the index.
    /// </summary>
    [ContentsLink(ContentsLinks.EQUIPGUIDE)] private static void EquipGuide() => Pages.Open<UIPage_ItemOverLevelBook>();

    [ContentsLink(ContentsLinks.EQUIPCOLLECTION)]
    private void EquipCollection()
    {
        // IsContentLocked itself shows the guide to a locked content, so there is nothing left to
        // do when it returns true.
        if (!IsContentLocked(E_CONTENT_TYPE.SET_EFFECT))
            UIManager.instance.New<UI_PictorialBookEffect_Popup>();
    }

    [ContentsLink(ContentsLinks.ACHIEVE)] private void Achieve() => Achieve(AchieveTurnType.Max);

    [ContentsLink(ContentsLinks.ACHIEVEVENT)] private void Achievevent() => Achieve(AchieveTurnType.Event);

    /// <summary>
    /// Goes through this class's Open, which asks the lock of the content type first; EquipGuide
    /// calls Pages.Open directly and asks none here.
    /// </summary>
    [ContentsLink(ContentsLinks.MISSION)] private void Mission() => Open<UIPage_Mission>(E_CONTENT_TYPE.MISSION);

    [ContentsLink(ContentsLinks.PET)]
    private void Pet()
    {
        // The lobby is asked before the lock, so a refusal there brings no guide as well. It also
        // sets m_NoUseDeletePopup, which leaves the listed screens open.
        if (!IsRefusedInLobby())
            Open<UIPage_Pet>(E_CONTENT_TYPE.PET);
    }

    [ContentsLink(ContentsLinks.ARTIFACT)] private void Artifact() => Open<UIPage_Artifact>(E_CONTENT_TYPE.ARTIFACT);

    /// <summary>They open with the skills.</summary>
    [ContentsLink(ContentsLinks.ATTRIBUTE)] private void Attribute() => Open<UIPage_SpecializeSkill>(E_CONTENT_TYPE.SKILL);

    [ContentsLink(ContentsLinks.SKILL)]
    private void Skill()
    {
        // Asked before the static fields are written, so a locked content leaves the next inner
        // page of UIPage_Skill as it was.
        if (IsContentLocked(E_CONTENT_TYPE.SKILL))
            return;

        (UIPage_Skill.NextInnerPage, UIPage_Skill.PanelType) = (UIPage_Skill.InnerPageTypes.Select, UI_Skill.PanelTypes.Skill);
        Pages.Open<UIPage_Skill>();
    }

    [ContentsLink(ContentsLinks.PLAZA)]
    private static void Plaza()
    {
        // Written before Open, so that the value is in place when the page starts.
        UIPage_Plaza.PageTypes = UI_Plaza.PageTypes.News;
        Pages.Open<UIPage_Plaza>();
    }

    /// <summary>
    /// The four bonus ways differ only in the tab number: attendance 0, login 1, logout 2, event 3.
    /// A new order of tabs in UI_DailyReward has to be followed here.
    /// </summary>
    [ContentsLink(ContentsLinks.BONUS_ATTENDANCE)] private static void BonusAttendance() => UI_DailyReward.OpenAndChangeTab(0);

    [ContentsLink(ContentsLinks.BONUS_LOGIN)] private static void BonusLogin() => UI_DailyReward.OpenAndChangeTab(1);

    [ContentsLink(ContentsLinks.BONUS_LOGOUT)] private static void BonusLogout() => UI_DailyReward.OpenAndChangeTab(2);

    [ContentsLink(ContentsLinks.BONUS_EVENT)] private static void BonusEvent() => UI_DailyReward.OpenAndChangeTab(3);

    /// <summary>
    /// The shop ways differ only in the category they hand to Buy, and ask no lock here.
    /// </summary>
    [ContentsLink(ContentsLinks.SHOP)] private static void Shop() => Buy(ShopCategoryTypes.Package);

    [ContentsLink(ContentsLinks.SHOPDIA)] private static void ShopDia() => Buy(ShopCategoryTypes.Diamond);

    [ContentsLink(ContentsLinks.SHOPGOLD)] private static void ShopGold() => Buy(ShopCategoryTypes.Gold);

    [ContentsLink(ContentsLinks.SHOPGACHA)] private static void ShopGacha() => Buy(ShopCategoryTypes.Equip);

    [ContentsLink(ContentsLinks.SHOPCOSTUME)] private static void ShopCostume() => Buy(ShopCategoryTypes.Costume);

    [ContentsLink(ContentsLinks.SHOPOPAL)] private static void ShopOpal() => Buy(ShopCategoryTypes.Opal);

    [ContentsLink(ContentsLinks.SHOPEMERALD)] private static void ShopEmerald() => Buy(ShopCategoryTypes.Emerald);

    [ContentsLink(ContentsLinks.SHOPRUNE)] private static void ShopRune() => Buy(ShopCategoryTypes.Rune);

    [ContentsLink(ContentsLinks.SHOPHONOR)] private static void ShopHonor() => Buy(ShopCategoryTypes.Honor);

    [ContentsLink(ContentsLinks.SHOPGUILD)] private static void ShopGuild() => Buy(ShopCategoryTypes.Guild);

    [ContentsLink(ContentsLinks.SHOPETC)] private static void ShopEtc() => Buy(ShopCategoryTypes.Etc);

    /// <summary>Tells the player when a match is being looked for, which keeps him from entering anything else.</summary>
    public static bool IsMatching()
    {
        // True means that the notice has been shown, so a caller only has to stop; false comes
        // without a message.
        if (!PartyPlayManager.instance.IsMatching)
            return false;

        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.BATTLEFIELD_MSG_115);
        return true;
    }

    /// <summary>Only a field has the stage of such a page. In the lobby the player is told so.</summary>
    private bool IsRefusedInLobby() => m_NoUseDeletePopup = SceneManager.instance.IsLobbyScene() && UI_UseItemAmountManualPopup.ShowErrorPopup_NotUsableInLobby();

    private static void Buy(ShopCategoryTypes category) => ShopManager.instance.GotoBuy(category, -1);

    /// <summary>
    /// Must not carry the attribute: with one parameter it fits neither Action nor the delegate
    /// with row and index, and binding it in Setting would throw.
    /// </summary>
    private void Achieve(AchieveTurnType tab)
    {
        if (IsContentLocked(E_CONTENT_TYPE.ACHIEVE))
            return;

        // Stored only past the lock and before the page opens, so a refused attempt leaves no tab
        // behind for a later opening.
        AchieveType = tab;
        Pages.Open<UIPage_Achieve>();
    }
}
