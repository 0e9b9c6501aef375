using System.Globalization;
using Engine;

/// <summary>What the account has on one realm: its money, its tickets and its characters.</summary>
public class RealmInfo
{
    private const int AutoNickNameLength = 6;

    private string m_NickName = "";
    private string m_autoNickName = "";

    /// <summary>As <see cref="E_REALM"/> counts; −1 for none.</summary>
    public int Index { get; set; } = -1;
    public long UserNumber { get; set; }

    /// <summary>The selected character's name; until there is one, a name made of the user number.</summary>
    public string NickName
    {
        get => IsValidNickName ? m_NickName : m_autoNickName;
        set => m_NickName = value;
    }

    public bool IsValidNickName => m_NickName != "";

    public long Coin { get; private set; }
    public long Opal { get; private set; }
    public long UserCashPaid { get; private set; }
    public long UserCashFree { get; private set; }
    public long UserCash => UserCashPaid + UserCashFree;

    public TicketInfos TicketInfos { get; } = new();

    /// <summary>Those whose levels strengthen all characters of the realm.</summary>
    public CharacterSlot[] CharacterSlots { get; set; } = [];

    /// <summary>The characters, in the order in which the player sees them.</summary>
    public List<CharacterUiOrderInfo> CharacterOrderInfos { get; } = [];

    /// <summary>The classes that the account has a character of.</summary>
    public List<uint> BoughtCharacterIndices { get; } = [];

    public void UpdateCoin(long coin) => Coin = coin;
    public void UpdateOpal(long opal) => Opal = opal;
    public void UpdateUserCashPaid(long cashPaid) => UserCashPaid = cashPaid;
    public void UpdateUserCashFree(long cashFree) => UserCashFree = cashFree;

    public void CreateAutoNickName()
    {
        var number = UserNumber.ToString(CultureInfo.InvariantCulture);
        var name = number.Length > AutoNickNameLength ? number[^AutoNickNameLength..] : number;
        m_autoNickName = (E_REALM)Index switch
        {
            E_REALM.TARSK => TextDataTable.instance.GetText(TextEnum.AccountInformation_100114) + name,
            E_REALM.HOLLIN => TextDataTable.instance.GetText(TextEnum.AccountInformation_100115) + name,
            _ => name,
        };
    }

    /// <param name="infos">The characters of all realms.</param>
    public void SetOrderInfos(UserCharacterInfo[] infos)
    {
        using var scope = new ListPoolScope<long>(out var characterNumbers);
        CharacterOrderInfos.Clear();
        foreach (var info in infos)
        {
            characterNumbers.Add(info.charNo);
            if (info.userNo != UserNumber)
                continue;

            var order = new CharacterUiOrderInfo();
            order.SetField(info);
            CharacterOrderInfos.Add(order);
        }
        CharacterOrderInfos.Sort(static (a, b) => a.uiOrder.CompareTo(b.uiOrder));

        if (CharacterManager.instance.Exists())
            CharacterManager.instance.UpdateCharacterObjectData(characterNumbers);
    }

    /// <summary>Whether characters of that class live on this realm.</summary>
    public bool HasCharacterIndex(int characterIndex) =>
        CharacterDataTable.instance.GetItemsAtRealmIndex(Index).Any(record => record.Index == characterIndex);
}

/// <summary>The account's realms, in the order in which the server lists them.</summary>
public class RealmInfoCollection : List<RealmInfo>
{
    public int SelectedIndex { get; set; } = -1;

    public int IndexAtRealmIndex(int index) => FindIndex(realm => realm.Index == index);

    public int IndexAtRealmUserNumber(long userNumber) => FindIndex(realm => realm.UserNumber == userNumber);
}
