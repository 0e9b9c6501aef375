/*
 * Tells what the popup knows about an item beyond its stats: the time left, what a craft design
 * makes, links to related places, and what a box holds. UpdateDetails runs the steps for an
 * inventory item, once UpdateDescription has written the text. CollectLinks gathers the links,
 * SetLinkToContentsData decides whether they show, and UpdateLinkToContents builds their rows.
 * Shown links switch m_InfoEtc off, and the box contents need it on, so an item gets one or the
 * other. For a plain reward only the link steps run.
 */
using System.Collections;
using Engine;

// Countdowns, what a design crafts, where the item is obtained and used, and what a box holds.
public sealed partial class UI_ItemInfo_Popup
{
    /// <summary>
    /// InfoType 1 sends a link to the get list and any other value to the use list; the height is
    /// added to that of the list's content in ShowLinks.
    /// </summary>
    private const int ObtainedThere = 1, LinksHeadingHeight = 36;

    private bool m_EnableLinkToContents = true;
    private bool m_ShowLinkToContents;
    private List<LinkToContentsData>? m_linkData;
    private CraftData? m_CraftData;
    private SceneObject? m_Parent;
    /// <summary>
    /// Both countdowns read this one field, so StartCountdown stops a running routine before it
    /// writes a new end. WhenEnabled compares it with Now to decide whether to resume.
    /// </summary>
    private DateTime m_expireTime;

    public SceneObject m_UI_TimeLimit, m_AwakenChangeJobCoolTime;
    public Label m_textExpireTime, m_TextAwakenChangeJobCoolTime;
    public SceneObject m_UI_Craft, m_CraftRewardsGroup;
    public Label m_CraftTextContents, m_TextContentsShort;
    public Label[] m_CraftRewards = [];
    public SceneObject m_GetInfo, m_SetInfo, m_TagConvert, m_ETCRewardItemInfo;
    public UI_ScrollViewTemplate m_ScrollViewGet, m_ScrollViewUse;
    public UI_RewardPopupDetail m_rewardDetail;

    /// <summary>
    /// Interactable is fixed when the row is built, so a change of m_EnableLinkToContents needs new
    /// rows.
    /// </summary>
    public sealed record LinkToContentsListViewData(LinkToContentsData Data, bool Interactable);

    /// <summary>Offers the convert tag, and keeps the popup open when a link is followed.</summary>
    public bool UseLinkToContents { get; set; }

    private static LinkToContentsInfomation Links => UserDataStorage.LinkToContentsInfo.Value;
    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: false);

    public void SetParent(SceneObject? parent) => m_Parent = parent;

    public void SetObjectHide()
    {
        m_rewardDetail.SetDestroy();
        m_ETCRewardItemInfo.Active = false;
    }

    /// <summary>
    /// The flag is checked in OnClickSlot, copied into the link rows and handed to the box
    /// contents. Just the rows are rebuilt here; the box contents get the new value when
    /// InitializeInfo next runs.
    /// </summary>
    public void EnableLinkToContents(bool enableLinkToContents)
    {
        m_EnableLinkToContents = enableLinkToContents;
        UpdateLinkToContents();
    }

    public void OnClickSlot(int dataIndex, object? data)
    {
        if (!m_EnableLinkToContents || data is not LinkToContentsListViewData row)
            return;

        Links.Call(row.Data.ContentLink, row.Data, -1, false);
        // Who is at the place already has it behind the popup.
        if (!UseLinkToContents || IsPetPage && row.Data.ContentLink == (int)ContentsLinks.PET)
            OnClickClose();
    }

    public void OnClickAncientCraftPopup()
    {
        if (!MayAct() || m_CraftData is null)
            return;

        var popup = UIManager.instance.New<UI_AncientCraft_Popup>();
        popup.Set(m_CraftData, save: true);
        Links.AddDeleteBaseList(popup);
    }

    private static CraftData? FindDesignThatTakes(int materialIndex, E_ATTRIBUTE_OPTION_TYPE attribute) =>
        CraftDataTable.instance.GetItemsAtCompletionMaterialMaterialRefIndex(materialIndex, attribute);

    /// <summary>
    /// Units that are zero are left out, and seconds appear only near the end: 1 day, 0 hours, 5
    /// minutes and 30 seconds gives a day part and a minute part, while 45 seconds gives the
    /// seconds part alone.
    /// </summary>
    public static string RemainingText(TextEnum caption, TimeSpan left) => Texts.GetText(caption) + (left.TotalSeconds > 60
        ? Unit(left.Days, TextEnum.UI_ITEM_EXPIRE_DAY) + Unit(left.Hours, TextEnum.UI_ITEM_EXPIRE_HOUR) + Unit(left.Minutes, TextEnum.UI_ITEM_EXPIRE_MIN)
        : Unit(left.Seconds, TextEnum.UI_ITEM_EXPIRE_SEC));

    private static string Unit(int count, TextEnum unit) => count > 0 ? $" {count}{Texts.GetText(unit)}" : "";

    private static List<RewardItem> InitializeInfoRewardTypeDefault(RewardInformation reward) => RewardItem.CreateRewardItems(reward, SelectedClass, true, true);

    private static List<RewardItem> InitializeInfoRewardTypePackage(int packageIndex)
    {
        // A missing package, or one with a BUFF_STATE row, gives an empty list, which makes
        // InitializeInfo hide the box section.
        var rows = RewardDataTable.instance.GetRewardPackageDatas(packageIndex);
        if (rows is null || rows.Exists(row => row.RewardType == E_REWARD_TYPE.BUFF_STATE))
            return [];

        var entries = InitializeInfoSetRewardItem(rows);
        // A package whose only row is a random draw would list nothing but the draw, so the draw
        // is opened and its rewards are listed instead. Matching a single entry as well covers a
        // row for which no reward item could be made.
        return rows is [{ RewardType: E_REWARD_TYPE.REWARD_RANDOM_SET or E_REWARD_TYPE.REWARD_RANDOM }] && entries is [var draw]
            ? InitializeInfoRewardTypeDefault(draw.info)
            : entries;
    }

    private static List<RewardItem> InitializeInfoSetRewardItem(List<RewardPackageDataBlock.Handle> rows)
    {
        List<RewardItem> entries = [];
        // False sorts before true, so decided rows come first, and OrderBy is stable, so table
        // order holds within each group: IsDecided values 0, 1, 0, 1 list the second, fourth,
        // first and third row.
        foreach (var row in rows.OrderBy(row => row.IsDecided != 1))
        {
            if (RewardItem.CreateRewardItem(row.RewardType, row.RewardRefIndex, row.RewardAmount, SelectedClass, row.IsUnique) is not { } entry)
                continue;

            entry.IsFixedReward = row.IsDecided == 1;
            entries.Add(entry);
        }
        return entries;
    }

    /// <summary>
    /// Links and m_CraftData must be settled before SetLinkToContentsData reads them, and that call
    /// decides whether m_InfoEtc stays on for the box check at the end. SetObjectHide clears the
    /// previous item's box contents, since InitializeInfo may not run for this one.
    /// </summary>
    private void UpdateDetails(InvenItemClient item)
    {
        StartCountdown(item);
        m_UI_Craft.Active = item.itemData.SubType == E_ITEM_SUB_TYPE.ACTIVATE_CRAFT_DESIGN;
        if (m_UI_Craft.Active)
            UpdateCraftItem(item);
        UpdateView_Attribute(item);
        CollectLinks(item);
        if (Selected is not null)
        {
            // The design is searched by the item the reward table gives for the selected class,
            // not by the shown item's own index; without such an entry there is no design.
            var material = RewardDataTable.instance.GetRewardCharacterItemDataValues(item.itemData.Index, SelectedClass);
            m_CraftData = material.IsNull ? null : FindDesignThatTakes(material.Index, item.AttributeOptionType);
        }
        SetLinkToContentsData();
        SetObjectHide();
        if (m_InfoEtc.Active && CanRewardBoxInfo())
            InitializeInfo(item);
    }

    /// <summary>
    /// Stops the old routine and hides both sections before any check, so an item that fails one
    /// shows no time. While a character is being visited, it must be the selected one. A job change
    /// item takes its end from the character manager's cooldown, another item from its own expiry,
    /// where 0 means none.
    /// </summary>
    private void StartCountdown(InvenItemClient item)
    {
        StopRoutines();
        m_UI_TimeLimit.Active = m_AwakenChangeJobCoolTime.Active = false;
        if (!IsLive || Selected is not { } character || (UIPage_Visit.characterObjectData is { } visited && visited != character))
            return;

        var isJobChange = item.itemData.SubType == E_ITEM_SUB_TYPE.USE_JOB_CHANGE;
        m_expireTime = UtilCode.EpochToDateTime(isJobChange ? CharacterManager.instance.AwakenChangeJobCoolTime : item.nEpochTimeExpire);
        // A job change cooldown that is over starts nothing and its section stays hidden. An item
        // whose expiry has passed still starts its routine, because that routine is what hides the
        // popup.
        if (isJobChange && m_expireTime > Now)
            StartRoutine(UpdateAwakenJobChangeCoolTime());
        else if (!isJobChange && item.nEpochTimeExpire > 0)
            StartRoutine(UpdateExpireTime());
    }

    private IEnumerator UpdateExpireTime() => CountDown(m_UI_TimeLimit, m_textExpireTime, TextEnum.UI_ITEM_EXPIRE_TERM, hiddenAtEnd: Owner);

    private IEnumerator UpdateAwakenJobChangeCoolTime() =>
        CountDown(m_AwakenChangeJobCoolTime, m_TextAwakenChangeJobCoolTime, TextEnum.UI_ItemInfo_Popup_5614, hiddenAtEnd: m_AwakenChangeJobCoolTime);

    /// <summary>
    /// Works the text out anew from the server clock each second, so late ticks do not add up. If
    /// the end has passed at the start, the loop is skipped and hiddenAtEnd goes at once: the whole
    /// popup for an expired item, just the section for the cooldown.
    /// </summary>
    private IEnumerator CountDown(SceneObject section, Label label, TextEnum caption, SceneObject hiddenAtEnd)
    {
        section.Active = true;
        while (m_expireTime > Now)
        {
            label.Text = RemainingText(caption, m_expireTime - Now);
            yield return Wait.Seconds(1);
        }
        hiddenAtEnd.Active = false;
    }

    private void UpdateCraftItem(InvenItemClient item)
    {
        m_CraftTextContents.Text = item.itemData.ItemDesc;
        var groups = item.itemData.CraftGroupIndex;
        m_CraftRewardsGroup.Active = groups.Count > 0;
        // A group that yields no product gives null, which OfType drops, and products with the
        // same name are listed once.
        var products = groups.Select(static index => CraftDataTable.instance.GetItemFromPool(index)?.CreateProduct()).OfType<RewardItem>().DistinctBy(static product => product.Name).ToList();
        // The labels set the limit: with three of them, two products leave the third hidden and
        // blank, and a fourth product is not shown.
        foreach (var (i, label) in m_CraftRewards.Index())
            (label.Owner.Active, label.Text) = (i < products.Count, products.ElementAtOrDefault(i)?.Name ?? "");
    }

    private void CollectLinks(InvenItemClient item)
    {
        m_linkData = Links.HaveItemIndex(item.index) ? Links.GetList(item.index) : null;
        m_ShowLinkToContents = m_linkData is { Count: > 0 };
    }

    private void SetLinkToContentsData()
    {
        m_TagConvert.Active = UseLinkToContents && m_lock.IsLive && m_CraftData is not null;
        // NoWarkLinkToContents holds the links back for a single fill. It has to be read here
        // before the next line clears it, after which a later item can show its links again.
        m_ShowLinkToContents &= !Links.NoWarkLinkToContents && SceneManager.instance.IsUseLinkToContentsTypeScene();
        Links.NoWarkLinkToContents = false;
        m_GetInfo.Active = m_SetInfo.Active = m_TextContentsShort.Owner.Active = m_ShowLinkToContents;
        // Copies the description before it is blanked below, so m_InfoEtcText must be written
        // before this method runs.
        m_TextContentsShort.Text = m_ShowLinkToContents ? m_InfoEtcText.Text : "";
        if (!m_ShowLinkToContents)
            return;

        m_InfoEtcText.Text = "";
        // This also keeps UpdateDetails from listing box contents beside the links.
        m_InfoEtc.Active = false;
        UpdateLinkToContents();
    }

    private void UpdateLinkToContents()
    {
        if (m_linkData is null)
            return;

        // A lookup gives an empty sequence for a key it lacks, so an item with links of one kind
        // simply leaves the other list without rows.
        var rows = m_linkData.ToLookup(link => link.InfoType == ObtainedThere, link => new LinkToContentsListViewData(link, m_EnableLinkToContents));
        ShowLinks(m_GetInfo, m_ScrollViewGet, rows[true]);
        ShowLinks(m_SetInfo, m_ScrollViewUse, rows[false]);
    }

    /// <summary>The section becomes as high as its links.</summary>
    private static void ShowLinks(SceneObject section, UI_ScrollViewTemplate view, IEnumerable<LinkToContentsListViewData> links)
    {
        view.SetData(links);
        // The content height is read after SetData so that it covers the new rows: a content of 80
        // makes a section of 116.
        section.Get<LayoutSize>()!.Height = LinksHeadingHeight + view.m_rectContent.Height;
    }

    private bool CanRewardBoxInfo() => Owner.Active && !m_SetInfo.Active;

    private void InitializeInfo(InvenItemClient item)
    {
        var data = item.itemData;
        // A package is looked up as a set of table rows; any other reward type is wrapped as a
        // single reward with amount 1.
        var contents = data.RewardType == E_REWARD_TYPE.PACKAGE
            ? InitializeInfoRewardTypePackage(data.RewardRefIndex)
            : InitializeInfoRewardTypeDefault(new(data.RewardType, data.RewardRefIndex, 1));
        m_ETCRewardItemInfo.Active = contents.Count > 0;
        if (contents.Count > 0)
            m_rewardDetail.ItemBoxInfoShow(contents, m_EnableLinkToContents, m_Parent);
    }
}
