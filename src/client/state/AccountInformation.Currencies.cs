/// <summary>How a reply speaks of a currency: as a change, or as what is left.</summary>
public enum UpdateMethodTypes
{
    Add = 0,
    Set = 1,
}

/// <summary>
/// The three constructors take the same facts in a different order or type, and the argument types
/// pick between them. The declared order puts the currency first; the two added ones put the method
/// first and pass everything on to it.
/// </summary>
public record struct CurrencyUpdateInfo(CurrencyType currencyType, UpdateMethodTypes methodType, long amount)
{
    public CurrencyUpdateInfo(UpdateMethodTypes methodType, CurrencyType currencyType, long amount) : this(currencyType, methodType, amount)
    {
    }

    /// <summary>
    /// The price type is converted before it is stored, so the rest of the booking sees only
    /// currency types. A price whose currency has no entry in TryUpdate is dropped there without an
    /// error.
    /// </summary>
    public CurrencyUpdateInfo(UpdateMethodTypes methodType, E_PRICE_TYPE priceType, long amount) : this(UtilCode.ConvertToCurrencyType(priceType), methodType, amount)
    {
    }
}

// Gold, opal and bought cash belong to the realm; everything else to the character.
public partial class AccountInformation
{
    /// <summary>
    /// Kept in order of registration, which is also the order of the calls. The same pair may stand
    /// here more than once and is then called once for each entry.
    /// </summary>
    private readonly List<CurrencyListenerInfo> RegistedFunc = [];

    /// <summary>
    /// Each value is a single bit, so that one mask can carry the currencies of a whole reply. Bit
    /// 0 is not used.
    /// </summary>
    [Flags]
    public enum CurrencyUpdateFlag
    {
        None = 0,
        Gold = 1 << 1,
        Opal = 1 << 2,
        UserCashPaid = 1 << 3,
        CharacterCash = 1 << 4,
        Honor = 1 << 5,
        RelicPiece = 1 << 6,
        ArenaCoin = 1 << 7,
        GuildMark = 1 << 8,
        Emerald = 1 << 9,
        UserCashFree = 1 << 10,
        Sapphire = 1 << 11,
        SiegeWarPoint = 1 << 12,

        /// <summary>
        /// Opal is not part of it: 2 + 8 + 16 + 1024 = 1050.
        /// </summary>
        CommonCurrency = Gold | UserCashPaid | CharacterCash | UserCashFree,
        /// <summary>
        /// Bits 1 to 12: 8192 - 2 = 8190. A flag added at 1 &lt;&lt; 13 is left out until the first
        /// shift grows with it.
        /// </summary>
        All = (1 << 13) - (1 << 1),
    }

    /// <param name="flag">All currencies that changed, also those that the listener did not ask for.</param>
    public delegate void OnUpdateCurrencyFunc(CurrencyUpdateFlag flag, AccountInformation accountInfo);

    /// <summary>
    /// Being a record, it compares by value, and RemoveListener depends on that to find an entry
    /// from a newly made one.
    /// </summary>
    public readonly record struct CurrencyListenerInfo(CurrencyUpdateFlag flag, OnUpdateCurrencyFunc func);

    /// <summary>A reply has said what is left of a currency, as opposed to how it changed.</summary>
    public event Action<CurrencyType> OnBalanceTold = static _ => { };

    /// <summary>Books what a reply brought, then tells everyone who asked for one of the currencies, once.</summary>
    public void UpdateCurrency(params ReadOnlySpan<CurrencyUpdateInfo> updateInfo)
    {
        // Collects the flags of all booked updates first. The listeners run only after the loop,
        // so each of them reads totals that already hold the whole reply.
        var changed = CurrencyUpdateFlag.None;
        foreach (var update in updateInfo)
        {
            // An update that no method books adds no flag, but those after it are still tried.
            if (TryUpdate(update))
                changed |= GetCurrencyUpdateFlag(update.currencyType);
        }

        // Listeners come and go meanwhile.
        for (var i = 0; i < RegistedFunc.Count; i++)
        {
            // The count is read anew on each turn, so a listener that a callback adds is reached
            // in this same pass; a foreach over the list would throw on such a change.
            var listener = RegistedFunc[i];
            // One shared bit is enough. With Gold and Honor changed the mask is 2 + 32 = 34: a
            // listener for CommonCurrency is called, as 1050 & 34 = 2, and one for Emerald is
            // passed over. If nothing was booked the mask is 0 and nobody is called.
            if ((listener.flag & changed) == 0)
                continue;

            // Caught for each listener by itself, so that one that throws does not keep the news
            // from those after it.
            try
            {
                listener.func(changed, this);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    /// <summary>Books what a reply says is left.</summary>
    public void SetCurrencies(params (CurrencyType Type, long Total)[] balances) =>
        UpdateCurrency(System.Array.ConvertAll(balances, balance => new CurrencyUpdateInfo(balance.Type, UpdateMethodTypes.Set, balance.Total)));

    /// <inheritdoc cref="SetCurrencies(ValueTuple{CurrencyType, long}[])"/>
    public void SetCurrencies(RewardToInvenResult result) => SetCurrencies(GetBalances(result));

    /// <summary>
    /// Bought and given cash come as two entries, so UserCash itself is absent. The twelve entries
    /// match the twelve flags: booked through SetCurrencies, they make the mask equal to All. A 0
    /// in the reply is booked as a real total of 0, so the result must have all its balances filled
    /// in.
    /// </summary>
    public static (CurrencyType Type, long Total)[] GetBalances(RewardToInvenResult result) =>
    [
        (CurrencyType.Gold, result.remainCoin), (CurrencyType.Opal, result.remainOpal), (CurrencyType.CharacterCash, result.remainCharCash),
        (CurrencyType.UserCashPaid, result.remainUserCash), (CurrencyType.UserCashFree, result.remainUserCashBonus), (CurrencyType.HonorPoint, result.remainHonor),
        (CurrencyType.GuildMark, result.remainGuildMark), (CurrencyType.RelicPiece, result.remainRelicPiece), (CurrencyType.ArenaCoin, result.remainArenaCoin),
        (CurrencyType.Emerald, result.remainEmerald), (CurrencyType.Sapphire, result.remainSapphire), (CurrencyType.SiegeWarPoint, result.remainSiegeWarPoint),
    ];

    /// <param name="getValue">Also calls the listener now.</param>
    public void AddListener(CurrencyUpdateFlag flag, OnUpdateCurrencyFunc? func, bool getValue)
    {
        if (func is null)
            return;

        // Registered before the first call, which gets the listener's own flag in place of a mask
        // of changes. That call is not wrapped in a try: an exception from it reaches whoever
        // registers.
        RegistedFunc.Add(new(flag, func));
        if (getValue)
            func(flag, this);
    }

    public void RemoveListener(CurrencyUpdateFlag flag, OnUpdateCurrencyFunc? func)
    {
        // Both the flag and the delegate must equal those given to AddListener: what was
        // registered for Gold | Opal is not found with Gold alone. One call removes one entry, and
        // finding none is no error.
        if (func is not null)
            RegistedFunc.Remove(new(flag, func));
    }

    /// <summary>
    /// UserCash yields two flags because booking its total can move both the bought and the given
    /// part. A type without a flag, such as ItemCoin, yields None and so wakes no listener.
    /// </summary>
    public static CurrencyUpdateFlag GetCurrencyUpdateFlag(CurrencyType type) => type switch
    {
        CurrencyType.HonorPoint => CurrencyUpdateFlag.Honor,
        CurrencyType.CharacterCash => CurrencyUpdateFlag.CharacterCash,
        CurrencyType.Gold => CurrencyUpdateFlag.Gold,
        CurrencyType.Opal => CurrencyUpdateFlag.Opal,
        CurrencyType.UserCash => CurrencyUpdateFlag.UserCashPaid | CurrencyUpdateFlag.UserCashFree,
        CurrencyType.GuildMark => CurrencyUpdateFlag.GuildMark,
        CurrencyType.RelicPiece => CurrencyUpdateFlag.RelicPiece,
        CurrencyType.ArenaCoin => CurrencyUpdateFlag.ArenaCoin,
        CurrencyType.Emerald => CurrencyUpdateFlag.Emerald,
        CurrencyType.Sapphire => CurrencyUpdateFlag.Sapphire,
        CurrencyType.SiegeWarPoint => CurrencyUpdateFlag.SiegeWarPoint,
        CurrencyType.UserCashPaid => CurrencyUpdateFlag.UserCashPaid,
        CurrencyType.UserCashFree => CurrencyUpdateFlag.UserCashFree,
        _ => CurrencyUpdateFlag.None,
    };

    /// <param name="priceSubType">The item's index, where the currency is an item.</param>
    public long GetCurrency(CurrencyType type, int priceSubType) => type switch
    {
        CurrencyType.HonorPoint => SelectedCharacter?.Honor ?? 0,
        CurrencyType.CharacterCash => SelectedCharacterCash,
        CurrencyType.GuildMark => SelectedCharacter?.GuildMark ?? 0,
        CurrencyType.RelicPiece => SelectedCharacter?.RelicPiece ?? 0,
        CurrencyType.Emerald => SelectedCharacter?.Emerald ?? 0,
        CurrencyType.Sapphire => SelectedCharacter?.Sapphire ?? 0,
        CurrencyType.SiegeWarPoint => SelectedCharacter?.SiegeWarPoint ?? 0,
        CurrencyType.Gold => SelectedRealm?.Coin ?? 0,
        CurrencyType.Opal => SelectedRealm?.Opal ?? 0,
        CurrencyType.UserCash => SelectedRealm?.UserCash ?? 0,
        CurrencyType.UserCashPaid => SelectedRealm?.UserCashPaid ?? 0,
        CurrencyType.UserCashFree => SelectedRealm?.UserCashFree ?? 0,
        CurrencyType.ItemCoin => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()?.GetStackableItemCount(priceSubType) ?? 0,
        _ => 0,
    };

    /// <summary>What the player can pay such a price with.</summary>
    public long GetCurrency(E_PRICE_TYPE type) => type == E_PRICE_TYPE.CASH
        ? GetCurrency(CurrencyType.CharacterCash, 0) + GetCurrency(CurrencyType.UserCash, 0)
        : GetCurrency(UtilCode.ConvertToCurrencyType(type), 0);

    /// <summary>
    /// In this group Update replaces the total and Add puts a signed change on top of it: with 500
    /// coins, AddCoin(-120) writes 380. Without a selected realm nothing happens. None of these
    /// methods calls the registered listeners itself; that is done by UpdateCurrency.
    /// </summary>
    public void UpdateCoin(long coin) => SelectedRealm?.UpdateCoin(coin);
    public void AddCoin(long coin) => SelectedRealm?.UpdateCoin(SelectedRealm.Coin + coin);
    public void UpdateOpal(long opal) => SelectedRealm?.UpdateOpal(opal);
    public void AddOpal(long opal) => SelectedRealm?.UpdateOpal(SelectedRealm.Opal + opal);
    public void UpdateUserCashPaid(long cashPaid) => SelectedRealm?.UpdateUserCashPaid(cashPaid);
    public void UpdateUserCashFree(long cashFree) => SelectedRealm?.UpdateUserCashFree(cashFree);

    /// <summary>Takes a new total: what comes was bought, and what is bought is spent before what was given.</summary>
    public void UpdateUserCash(long cash)
    {
        // The split needs the given cash that the realm holds now, so without a realm there is
        // nothing to work from.
        if (SelectedRealm is not { } realm)
            return;

        // The given part must be written first, since the next line subtracts it. With 30 given
        // and 100 bought, a total of 110 leaves 30 and 80, and one of 150 makes 30 and 120. A
        // total of 20 cuts the given part to 20 and leaves 0 bought; without the Min the bought
        // part would become -10.
        realm.UpdateUserCashFree(Math.Min(realm.UserCashFree, cash));
        realm.UpdateUserCashPaid(cash - realm.UserCashFree);
    }

    /// <summary>
    /// From here on the totals are the selected character's, and without one the calls do nothing.
    /// </summary>
    public void UpdateCharacterCash(long cash) => SelectedCharacter?.UpdateCharacterCash(cash);
    public void AddCharacterCash(long cash) => SelectedCharacter?.UpdateCharacterCash(SelectedCharacterCash + cash);
    public void UpdateHonor(long honor) => SelectedCharacter?.UpdateHonor(honor);
    public void AddHonor(long honor) => SelectedCharacter?.UpdateHonor(SelectedCharacter.Honor + honor);
    public void UpdateRelicPiece(long relicPiece) => SelectedCharacter?.UpdateRelicPiece(relicPiece);
    public void UpdateGuildMark(long guildMark) => SelectedCharacter?.UpdateGuildMark(guildMark);
    public void UpdateArenaCoin(long arenaCoin) => SelectedCharacter?.UpdateArenaCoin(arenaCoin);
    public void UpdateEmerald(long emerald) => SelectedCharacter?.UpdateEmerald(emerald);
    public void AddEmerald(long emerald) => SelectedCharacter?.UpdateEmerald(SelectedCharacter.Emerald + emerald);
    public void UpdateSapphire(long sapphire) => SelectedCharacter?.UpdateSapphire(sapphire);
    public void AddSapphire(long sapphire) => SelectedCharacter?.UpdateSapphire(SelectedCharacter.Sapphire + sapphire);
    public void UpdateSiegeWarPoint(long points) => SelectedCharacter?.UdpateSiegeWarPoint(points);
    public void AddSiegeWarPoint(long points) => SelectedCharacter?.UdpateSiegeWarPoint(SelectedCharacter.SiegeWarPoint + points);
    /// <summary>
    /// This and the next are no currencies: they have no flag, and UpdateCurrency does not lead to
    /// them.
    /// </summary>
    public void UpdateColosseumLeague(uint leagueIndex) => SelectedCharacter?.UpdateColosseumLeague(leagueIndex);
    public void UpdateSiegeSpecialize(int siegeSpecialize) => SelectedCharacter?.UpdateSiegeSpecialize(siegeSpecialize);

    /// <summary>False for a currency that is not the account's, or that replies never speak of in this way.</summary>
    private bool TryUpdate(CurrencyUpdateInfo update)
    {
        // Currency and method together choose the booking. GuildMark, for one, can only be set, so
        // an Add for it gives null and its amount is dropped. A new currency needs its entries
        // here as well as a flag and a case in GetCurrencyUpdateFlag.
        Action<long>? book = (update.currencyType, update.methodType) switch
        {
            (CurrencyType.Gold, UpdateMethodTypes.Set) => UpdateCoin,
            (CurrencyType.Gold, UpdateMethodTypes.Add) => AddCoin,
            (CurrencyType.Opal, UpdateMethodTypes.Set) => UpdateOpal,
            (CurrencyType.Opal, UpdateMethodTypes.Add) => AddOpal,
            (CurrencyType.UserCash, UpdateMethodTypes.Set) => UpdateUserCash,
            (CurrencyType.UserCashPaid, UpdateMethodTypes.Set) => UpdateUserCashPaid,
            (CurrencyType.UserCashFree, UpdateMethodTypes.Set) => UpdateUserCashFree,
            (CurrencyType.CharacterCash, UpdateMethodTypes.Set) => UpdateCharacterCash,
            (CurrencyType.CharacterCash, UpdateMethodTypes.Add) => AddCharacterCash,
            (CurrencyType.HonorPoint, UpdateMethodTypes.Set) => UpdateHonor,
            (CurrencyType.HonorPoint, UpdateMethodTypes.Add) => AddHonor,
            (CurrencyType.RelicPiece, UpdateMethodTypes.Set) => UpdateRelicPiece,
            (CurrencyType.GuildMark, UpdateMethodTypes.Set) => UpdateGuildMark,
            (CurrencyType.ArenaCoin, UpdateMethodTypes.Set) => UpdateArenaCoin,
            (CurrencyType.Emerald, UpdateMethodTypes.Set) => UpdateEmerald,
            (CurrencyType.Emerald, UpdateMethodTypes.Add) => AddEmerald,
            (CurrencyType.Sapphire, UpdateMethodTypes.Set) => UpdateSapphire,
            (CurrencyType.Sapphire, UpdateMethodTypes.Add) => AddSapphire,
            (CurrencyType.SiegeWarPoint, UpdateMethodTypes.Set) => UpdateSiegeWarPoint,
            (CurrencyType.SiegeWarPoint, UpdateMethodTypes.Add) => AddSiegeWarPoint,
            _ => null,
        };
        book?.Invoke(update.amount);
        // Raised even if nothing was booked, as for a Set of ItemCoin, and before the later
        // updates of the same reply are booked.
        if (update.methodType == UpdateMethodTypes.Set)
            OnBalanceTold(update.currencyType);
        // True means that a booking method was found, not that the total differs: an Add of 0
        // counts as a change too.
        return book is not null;
    }
}
