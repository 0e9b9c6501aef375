/// <summary>
/// The rows of one tab that the player may see. A row must pass seven conditions; their results are kept, and a reload
/// tests again only those that were marked dirty.
/// </summary>
public sealed class ShopDisplayDataSource(List<ShopDisplayData>? m_DataList) : IDataSource
{
    /// <summary>
    /// One list is cleared and refilled by each reload, so a reference taken from Rows changes its
    /// contents later.
    /// </summary>
    private readonly List<ShopDisplayData> m_ValidatedData = [];
    private DirtyContexts m_DirtyStates;

    /// <summary>For each row, the conditions that it passed; null until the first reload.</summary>
    private DirtyContexts[]? m_StoredValidation;
    /// <summary>
    /// The user status at the last reload, by which ReloadIfDirty notices a change without being
    /// told.
    /// </summary>
    private CharacterUsageStatus m_LoadedUserType;

    /// <summary>
    /// Each condition is one bit and All is their sum, 1 + 2 + ... + 64 = 127. A new condition
    /// needs the next power of two, a larger All and a case in Passes, or else no row can reach
    /// All.
    /// </summary>
    [Flags]
    public enum DirtyContexts
    {
        None = 0,
        Quest = 1,
        CharacterLevel = 2,
        CharacterUsageStatus = 4,
        DisplayDomain = 8,
        PurchaseLimit = 16,
        ShowTime = 32,
        ContentLimit = 64,
        All = 127,
    }

    public bool IsDirty => m_DirtyStates != DirtyContexts.None;
    public bool IsDataListNull => m_DataList is null;

    /// <summary>The rows that are shown, as of now.</summary>
    public IReadOnlyList<ShopDisplayData> Rows
    {
        get
        {
            ReloadIfDirty();
            return m_ValidatedData;
        }
    }

    private List<ShopDisplayData>? AllRows => m_DataList;

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    public static ShopDisplayDataSource Copy(ShopDisplayDataSource source) => new(source.AllRows?.ToList());

    /// <summary>Ignored after the first reload.</summary>
    public void Add(ShopDisplayData row)
    {
        // Results are stored by position, so the rows must not be added to or moved once they
        // exist.
        if (m_StoredValidation is null)
            m_DataList?.Add(row);
    }

    /// <summary>Puts the rows in order. Ignored after the first reload.</summary>
    public void Init()
    {
        if (m_StoredValidation is not null)
            return;
        // Sort is not stable: rows with an equal InOrder may end up in any order among themselves.
        m_DataList?.Sort(static (left, right) => left.InOrder.CompareTo(right.InOrder));
        SetDirty(DirtyContexts.All);
    }

    public void SetDirty(DirtyContexts contexts)
    {
        // Marks add up until the next reload. Without a list nothing is marked, so IsDirty stays
        // false.
        if (m_DataList is not null)
            m_DirtyStates |= contexts;
    }

    public void ReloadIfDirty()
    {
        if (Account.GetUserStatusType() != m_LoadedUserType)
            SetDirty(DirtyContexts.CharacterUsageStatus);
        if (IsDirty)
            Reload();
    }

    public void Reload()
    {
        if (m_DataList is null)
            return;

        // Before the first test every condition counts as passed, so those not marked by then let
        // all rows through.
        m_StoredValidation ??= [.. Enumerable.Repeat(DirtyContexts.All, m_DataList.Count)];
        // Status, domain and time are read once, so all rows of a reload are judged by the same
        // moment.
        var parameters = new ValidateParams(Account.GetUserStatusType(), Account.DomainId, ShopManager.DisplayTime);
        m_ValidatedData.Clear();
        for (var position = 0; position < m_StoredValidation.Length; position++)
        {
            m_StoredValidation[position] = Validate(m_DataList[position], m_StoredValidation[position], parameters);
            if (m_StoredValidation[position] == DirtyContexts.All)
                m_ValidatedData.Add(m_DataList[position]);
        }
        (m_LoadedUserType, m_DirtyStates) = (parameters.m_UserStatusType, DirtyContexts.None);
    }

    /// <summary>
    /// Gives null for an index outside the list. The read may reload first, so an index can point
    /// to another row than before.
    /// </summary>
    public ShopDisplayData? GetShopDisplayData(int index) => Rows.ElementAtOrDefault(index);

    public object? GetData(int index) => GetShopDisplayData(index);

    public int GetTotalCount() => Rows.Count;

    private static bool Passes(ShopDisplayData row, DirtyContexts context, in ValidateParams parameters) => context switch
    {
        DirtyContexts.Quest => ShopDisplayDataTable.QuestConditionIsPurchable(row),
        DirtyContexts.CharacterLevel => ShopDisplayDataTable.ClearLevelLimit(row),
        DirtyContexts.CharacterUsageStatus => ShopDisplayDataTable.IsPurchableByUserStatusType(row.ProductData, parameters.m_UserStatusType),
        DirtyContexts.DisplayDomain => ShopDisplayDataTable.IsDisplayDomain(row, parameters.m_UserDomainId),
        DirtyContexts.PurchaseLimit => row.ProductData is { } product && !IsUsedUp(product),
        DirtyContexts.ShowTime => row.IsShowTime(parameters.m_DateTimeNow),
        DirtyContexts.ContentLimit => ShopDisplayDataTable.IsDisplayedByContentLimit(row.ProductData),
        _ => false,
    };

    /// <summary>For good. A town's stock is renewed while it is looked at, so that is a matter of <see cref="DirtyContexts.ShowTime"/>.</summary>
    private static bool IsUsedUp(ShopProductData product) => product.LimitType == PurchaseLimitType.Count && ShopManager.instance.IsPurchaseLimitCountOver(product);

    private DirtyContexts Validate(ShopDisplayData row, DirtyContexts passedBefore, in ValidateParams parameters)
    {
        // Clears the marked bits, then sets those that pass again. With 127 stored and Quest and
        // ShowTime marked (33), 94 remains; if the quest passes and the time doesn't, the result
        // is 95 and the row is hidden. When ShowTime alone is marked later and passes, 95 becomes
        // 127 and the row returns.
        var passed = passedBefore & ~m_DirtyStates;
        // Runs through the bits from 1 to 64; the next shift gives 128, which is past All and ends
        // the loop. Quest comes first and reads ProductData, so in a full test the product is
        // known by the time ShowTime checks its limits.
        for (var context = DirtyContexts.Quest; context < DirtyContexts.All; context = (DirtyContexts)((int)context << 1))
        {
            if ((m_DirtyStates & context) != 0 && Passes(row, context, parameters))
                passed |= context;
        }
        return passed;
    }

    private readonly record struct ValidateParams(CharacterUsageStatus m_UserStatusType, int m_UserDomainId, DateTime m_DateTimeNow);
}
