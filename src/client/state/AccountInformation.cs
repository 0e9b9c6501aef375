using Engine;

/// <summary>
/// The account that is logged in: its realms, the one it plays on, and the selected character. The replies of the login
/// write it and then announce it on its holder, <see cref="UserDataStorage.AccountInfo"/>.
/// </summary>
public partial class AccountInformation
{
    public readonly FieldBossSupportInfo m_fieldBossSupportInfo = new();
    public AttendanceMonthInfo m_attandenceMonthInfo { get; set; } = new();

    private readonly List<int> m_realmIndexCache = [];
    private CharacterUsageStatusDateTime m_SelectedCharacterUsageStatusDateTime;

    public string LoginID { get; set; } = "";
    public long MasterNumber { get; set; }

    /// <summary>What the login server gave for the game server to see. It is never stored.</summary>
    public string? ConnectPass { get; set; }

    /// <summary>The group of servers that the account lives on.</summary>
    public int DomainId { get; private set; }

    public RealmInfoCollection RealmInfos { get; } = [];
    public RealmInfo? SelectedRealm { get; private set; }

    /// <summary>The realm that the server named last since the login; 0 for none.</summary>
    public int LastRealmIndexFromServer { get; set; }

    public CharacterInfo? SelectedCharacter { get; set; }
    public long SelectedCharacterNumber => SelectedCharacter?.CharacterNumber ?? 0;
    public long SelectedCharacterCash => SelectedCharacter?.CharacterCash ?? 0;

    /// <summary>The map that the selected character played last.</summary>
    public int LastMapIndex { get; set; }

    /// <summary>Whether the character may be attacked, and attack, outside the wars.</summary>
    public SourceValue<bool> IsWarMode { get; } = new();

    public void SetLoginInfo(SC_Login packet)
    {
        MasterNumber = packet.masterNo;
        ConnectPass = packet.szConnectPass;
    }

    public void ClearLoginInfo()
    {
        MasterNumber = 0;
        ConnectPass = null;
        LoginID = "";
    }

    public void SetDomainId(int domainId) => DomainId = domainId;

    /// <exception cref="InvalidDataException">A character belongs to none of the realms.</exception>
    public void SetRealmList(SC_InquiryUserInfo packet)
    {
        DropRealms();
        LastRealmIndexFromServer = 0;
        foreach (var user in packet.userInfoList)
        {
            var realm = new RealmInfo { Index = user.realm, UserNumber = user.userNo };
            realm.SetOrderInfos(packet.charInfoList);
            RealmInfos.Add(realm);
            if (user.userNo != packet.representUserNo)
                continue;

            LastRealmIndexFromServer = realm.Index;
            SelectedRealm = realm;
        }

        foreach (var character in packet.charInfoList)
        {
            var index = RealmInfos.IndexAtRealmUserNumber(character.userNo);
            if (index < 0)
                throw new InvalidDataException("not found UserNumber at RealmInfos(form server)");

            var bought = RealmInfos[index].BoughtCharacterIndices;
            if (!bought.Contains(character.characterIndex))
                bought.Add(character.characterIndex);
        }

        SelectedRealm ??= RealmInfos.FirstOrDefault();
        SelectedRealm?.CreateAutoNickName();
        Notify();
    }

    /// <summary>Goes back to a realm that the server has selected before, without asking it again.</summary>
    public void SetSelectedRealm(int cachedRealm)
    {
        SelectedCharacter = null;
        SelectedRealm = RealmInfos[RealmInfos.IndexAtRealmIndex(cachedRealm)];
        Notify();
        PacketFlow.ShowCharacterSlots(SelectedRealm.CharacterSlots);
    }

    public void SetSelectedRealm(SC_SelectUserRealm packet)
    {
        var index = RealmInfos.IndexAtRealmIndex(packet.realm);
        var realm = index < 0 ? new RealmInfo { Index = packet.realm } : RealmInfos[index];
        if (index < 0)
            RealmInfos.Add(realm);

        realm.UserNumber = packet.userNo;
        realm.UpdateUserCashPaid(packet.userCash);
        realm.UpdateUserCashFree(packet.userCashBonus);
        realm.UpdateOpal(packet.opal);
        realm.CreateAutoNickName();
        SelectedRealm = realm;
        LastRealmIndexFromServer = realm.Index;

        if (CharacterManager.instance.Exists())
            CharacterManager.instance.OnUpdateUserNumber(packet.userNo);
        if (!IsCachedRealmIndex(realm.Index))
            m_realmIndexCache.Add(realm.Index);
    }

    /// <summary>Whether the server has selected the realm since the login.</summary>
    public bool IsCachedRealmIndex(int realm) => m_realmIndexCache.Contains(realm);

    public void SetCharacterUiOrder(SC_CharacterUiOrder packet)
    {
        foreach (var realm in RealmInfos)
            realm.SetOrderInfos(packet.charInfoList);
    }

    public int GetOrderInfoCount() => SelectedRealm?.CharacterOrderInfos.Count ?? 0;

    public void ClearRealmInfo()
    {
        DropRealms();
        m_realmIndexCache.Clear();
    }

    /// <summary>False, and the player is logged out, when the server selected a character that it never told of.</summary>
    public bool SetSelectedCharacter(SC_CharacterSelect packet)
    {
        var manager = CharacterManager.instance;
        if (!manager.Exists() || manager.GetCharacterObjectDataByCharacterNumber(packet.charNo) is not { } data)
        {
            CrashReporter.instance.Log(
                $"[LoginInformation.SetSelectedCharacter]Can't find CharacterObjectData, packet.charNo : {packet.charNo}");
            Logout();
            return false;
        }

        data.CharacterCash = packet.charCash;
        data.Honor = packet.honor;
        data.RelicPiece = packet.relicPiece;
        data.GuildMark = packet.guildMark;
        data.ArenaCoin = packet.arenaCoin;
        data.Emerald = packet.emerald;
        data.Sapphire = packet.sapphire;
        data.SiegeWarPoint = packet.siegeWarPoint;
        SelectedCharacter = new CharacterInfo { CharacterNumber = data.CharacterNumber, CharacterObjectData = data };
        SelectedRealm?.UpdateCoin(packet.coin);
        SelectedRealm?.NickName = data.CharacterNick;
        LastMapIndex = (int)packet.lastPlayMapIndex;
        TakeChoices(data, packet);
        Notify();

        manager.SelectedCharacterNumber.Value = packet.charNo;
        manager.SelectedCharacterNumber.NotifyValueChange(ParameterType.None);
        manager.SelectedCharacterIndex.Value = data.ID;
        UserDataStorage.AccountLocalInfo.LoadAll(this);
        return true;
    }

    /// <summary>What the character has chosen and reached.</summary>
    public void TakeChoices(CharacterObjectData data, SC_CharacterSelect packet)
    {
        data.ArenaPvpLeague = packet.arenaPvpLeagueIndex;
        data.ArenaColosseumLeague = packet.arenaColosseumLeagueIndex;
        data.SiegeSpecialize = packet.siegeSpecialize;
        SetWarMode(packet.warModeFlag);
        Configuration.UpdateCharacterSelectedTierInfo(packet.tierIconShowType);
    }

    public void ClearCharacterInfo()
    {
        SelectedCharacter = null;
        if (!CharacterManager.instance.Exists())
            return;

        CharacterManager.instance.ClearCharacterList();
        CharacterManager.instance.CharacterObjectDataList.Value.Clear();
    }

    public void SetWarMode(bool isWarmode) => IsWarMode.Value = isWarmode;

    public void SetCharacterUsageStatusDateTime(int newTime, int returnTime) =>
        m_SelectedCharacterUsageStatusDateTime = new(newTime, returnTime);

    public CharacterUsageStatus GetUserStatusType()
    {
        var now = NetworkManager.GetCurrentServerTime(useUnscaledTime: true, useCheatableTime: true);
        var times = m_SelectedCharacterUsageStatusDateTime;
        if (times.ReturnEpochTime > 0 && times.GetReturnDateTime() > now)
            return CharacterUsageStatus.RETURNED;
        return times.NewEpochTime > 0 && times.GetNewDateTime() > now ? CharacterUsageStatus.NEWLY_CREATED : CharacterUsageStatus.NORMAL;
    }

    private void DropRealms()
    {
        // Their tickets would go on coming back.
        foreach (var realm in RealmInfos)
            realm.TicketInfos.Clear();
        RealmInfos.Clear();
        SelectedRealm = null;
    }

    private static void Notify() => UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
}

/// <summary>Until when a character counts as new, or as one that came back; 0 for never.</summary>
public readonly record struct CharacterUsageStatusDateTime(int NewEpochTime, int ReturnEpochTime)
{
    public DateTime GetNewDateTime() => UtilCode.EpochToDateTime(NewEpochTime);

    public DateTime GetReturnDateTime() => UtilCode.EpochToDateTime(ReturnEpochTime);
}
