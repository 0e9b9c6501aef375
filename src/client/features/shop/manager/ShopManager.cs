using Engine;
using DirtyContexts = ShopDisplayDataSource.DirtyContexts;

/// <summary>What the client knows of the shop, and its rules. This part has the lists of the tabs and the conditions of a product.</summary>
public sealed partial class ShopManager : Singleton<ShopManager>
{
    private const int AttachIdsPerCategory = 1000;
    private const double OmakeCheckSeconds = 60;

    private ShopDisplayDataSource? m_OmakeDataSource;
    private DateTime m_LastUpdateOmakeDataSource;

    /// <summary>Limits, price steps or the town's stock have changed.</summary>
    public static XAction OnPurchaseInfoChanged { get; } = new();

    /// <summary>The server's time as sale windows see it, which a cheat may shift.</summary>
    public static DateTime DisplayTime => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    private static DateTime Now => NetworkManager.ServerNow;
    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    public static int GetProductAttachId(ShopCategoryTypes category, int subCategory) => (int)category * AttachIdsPerCategory + subCategory;

    public static int GetProductAttachId(ShopDisplayTabData tab) => GetProductAttachId(tab.CategoryType, tab.SubCategoryType);

    public static int GetProductAttachId(ShopDisplayData row) => GetProductAttachId(row.CategoryType, row.SubCategoryType);

    /// <summary>The main quest group that the product asks of this player's realm; below 1 for none.</summary>
    public static int QuestGroupFor(ShopProductData product) => product.QuestGroupOf((E_REALM)(Account.SelectedRealm?.Index ?? 0));

    public static bool HasDoneQuestFor(ShopProductData product) =>
        QuestGroupFor(product) is var group && (group < 1 || (QuestManager.instance.Exists() && QuestManager.instance.IsCompletedMainQuestGroup(group)));

    /// <summary>Asks the selected character: the notices scan the shop before there is an actor.</summary>
    public static bool HasLevelFor(ShopProductData product) =>
        product.LevelLimit < 1 || CharacterManager.instance.GetSelectedCharacterObjectData()?.Level >= product.LevelLimit;

    public static bool HasStreakFor(ShopProductData product) =>
        product.SiegeLimitStreakWinCount <= 0 || UserDataStorage.CastleWarInfo.Value.DefenceCount >= product.SiegeLimitStreakWinCount;

    /// <summary>Nobody else could use it.</summary>
    public static bool IsForGuildMaster(ShopProductData product) => product.RewardType == E_REWARD_TYPE.ITEM
        && ItemDataTable.instance.GetItemFromPool(product.RewardRefIndex) is { IsNotNull: true } item && item.SubType.IsForGuildMaster();

    public static bool IsContentLocked(ShopProductData product) =>
        product.ContentLimitType != E_CONTENT_TYPE.NONE && UserDataStorage.ContentLimitInfo.Value.IsContentLock(product.ContentLimitType, 0, 0);

    public void Clear() => m_OmakeDataSource = null;

    public ShopDisplayDataSource GetItems(ShopDisplayTabData tab, bool createCopy) => GetItems(GetProductAttachId(tab), createCopy);

    public ShopDisplayDataSource GetItemsbyCategoryIndex(ShopCategoryTypes category, int subCategory, bool createCopy) =>
        GetItems(GetProductAttachId(category, subCategory), createCopy);

    /// <summary>The list is tested anew when it is next read.</summary>
    public ShopDisplayDataSource GetItems(int productAttachId, bool createCopy) => createCopy
        ? ShopDisplayDataTable.instance.CopyDataSource(productAttachId, DirtyContexts.All)
        : ShopDisplayDataTable.instance.GetDataSource(productAttachId, DirtyContexts.All);

    /// <summary>The row that is sold in this one's place because its mileage is full; null while it stays.</summary>
    public ShopDisplayData? ChangeMileageItem(ShopDisplayData row)
    {
        if (row.MileageIndex <= 0)
            return null;

        var (mileage, goal) = (UserDataStorage.MileageInfo.Value.GetMileage(row.MileageIndex), MileageDataTable.instance.GetGoal(row.MileageIndex));
        return MileageInformation.IsTierDue(mileage, row.ProductData?.Mileage ?? 0, goal) ? ShopDisplayDataTable.instance.GetData(row.ToggleMileageProduct) : null;
    }

    /// <summary>The first product of the bonus tab that can be bought. The play screen asks every second, so sale times are tested only once a minute.</summary>
    public ShopDisplayData? HasPurchasableOmakeItem(bool forceShowTimeCheck)
    {
        if (m_OmakeDataSource is null)
        {
            var tab = ShopDisplayTabDataTable.instance.GetDataByUniqueIndexFromOrigin(ShopDisplayTabDataTable.OmakeTab);
            m_OmakeDataSource = tab is null ? ShopDisplayDataTable.SharedEmptyDataSource : GetItems(tab, createCopy: false);
            m_LastUpdateOmakeDataSource = Now;
        }
        if (forceShowTimeCheck || (Now - m_LastUpdateOmakeDataSource).TotalSeconds > OmakeCheckSeconds)
        {
            m_OmakeDataSource.SetDirty(DirtyContexts.ShowTime);
            m_LastUpdateOmakeDataSource = Now;
        }
        return FirstPurchasable(m_OmakeDataSource);
    }

    public ShopDisplayData? FirstPurchasable(ShopDisplayDataSource source)
    {
        var (rows, now) = (source.Rows, Now);
        for (var index = 0; index < rows.Count; index++)
        {
            if (IsPurchasableTime(now, rows[index].ProductIndex))
                return rows[index];
        }
        return null;
    }
}
