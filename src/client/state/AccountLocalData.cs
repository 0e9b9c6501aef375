using System.Globalization;
using Engine;

/// <summary>
/// What this device remembers for the account and for each of its characters. Every change is kept at once, under a key
/// that begins with the number of its owner.
/// </summary>
public partial class AccountLocalData
{
    public const string DATAKEY_AUTO_SELL_SLOT_OPTION = "DATAKEY_AUTO_SELL_SLOT_OPTION";
    public const string DATAKEY_AUTO_SELL_GRADE_OPTION = "DATAKEY_AUTO_SELL_GRADE_OPTION";
    public const string ALLOW_AUTO_PVP = "ALLOW_AUTO_PVP";
    public const string DATAKEY_LAST_PLAY_CHARACTER_INDEX = "DATAKEY_LAST_PLAY_CHARACTER_INDEX";
    public const string DATAKEY_LAST_LINKED_LOBBY = "DATAKEY_LAST_LINKED_LOBBY";
    public const string DATAKEY_MAIN_MENU_FOLD = "DATAKEY_MAIN_MENU_FOLD";
    public const string DATAKEY_KILL_MESSAGE = "DATAKEY_KILL_MESSAGE";
    public const string DATAKEY_DEAD_MESSAGE = "DATAKEY_DEAD_MESSAGE";
    public const string DATAKEY_LASTPLAYMAP_HOLLIN = "DATAKEY_LASTPLAYMAP_HOLLIN";
    public const string DATAKEY_LASTPLAYMAP_TARSK = "DATAKEY_LASTPLAYMAP_TARSK";
    public const string CASTLEWAR_BID = "CASTLEWAR_BID";
    public const string CASTLEWAR_BID_NEW = "CASTLEWAR_BID_NEW";
    public const string CASTLEWAR_ATTACK_GUILD_NEW = "CASTLEWAR_ATTACK_GUILD_NEW";
    public const string CASTLEWAR_HONOR_REWARD = "CASTLEWAR_HONOR_REWARD";
    public const string CASTLEWAR_SIEGE_WAR_NEW = "CASTLEWAR_SIEGE_WAR_NEW";
    public const string CASTLEWAR_MY_CASTLE = "CASTLEWAR_MY_CASTLE";
    public const string CASTLEWAR_ADMIN = "CASTLEWAR_ADMIN";
    public const string CASTLEWAR_NOENTER = "CASTLEWAR_NOENTER";
    public const string DATAKEY_MOVE_PLAY_FORMAT = "DATAKEY_MOVIE_PLAY{0}";

    private const int TarskLobby = 100;
    private const int HollinLobby = 200;

    /// <summary>The options of the current owners that were read or written so far, by name.</summary>
    private readonly Dictionary<string, int> m_Values = [];
    private long m_MasterNumber;
    private long m_CharacterNumber;

    public int AutoSellSlotOption { get => Get(DATAKEY_AUTO_SELL_SLOT_OPTION); set => Set(DATAKEY_AUTO_SELL_SLOT_OPTION, value); }

    /// <summary>Nothing is sold by its grade.</summary>
    public int AutoSellGradeOption { get => 0; set { } }

    /// <summary>Whether automatic play also attacks players.</summary>
    public bool AllowAutoPVP { get => Get(ALLOW_AUTO_PVP, 1) == 1; set => Set(ALLOW_AUTO_PVP, value ? 1 : 0); }

    /// <summary>Of the account, as 20240131: when the page of the daily rewards last opened by itself.</summary>
    public int LastDailyRewardDay
    {
        get => Get("DATAKEY_DAILY_REWARD_DAY", 0, m_MasterNumber);
        set => Set("DATAKEY_DAILY_REWARD_DAY", value, m_MasterNumber);
    }

    /// <summary>Of the account.</summary>
    public int LastPlayCharacterIndex
    {
        get => Get(DATAKEY_LAST_PLAY_CHARACTER_INDEX, 0, m_MasterNumber);
        set => Set(DATAKEY_LAST_PLAY_CHARACTER_INDEX, value, m_MasterNumber);
    }

    /// <summary>The quest group with which the character's automatic play goes on in a field; 0 for none.</summary>
    public int FollowedQuest
    {
        get => Get("DATAKEY_FOLLOWED_QUEST");
        set
        {
            if (FollowedQuest != value)
                Set("DATAKEY_FOLLOWED_QUEST", value);
        }
    }

    /// <summary>The player has switched automatic play off in a field: the quest waits until he switches it on there.</summary>
    public bool IsFollowedQuestWaiting
    {
        get => Get("DATAKEY_FOLLOWED_QUEST_WAITS") == 1;
        set
        {
            if (IsFollowedQuestWaiting != value)
                Set("DATAKEY_FOLLOWED_QUEST_WAITS", value ? 1 : 0);
        }
    }

    /// <summary>The season of an arena in which the character was last told where it begins.</summary>
    public int GetArenaSeason(E_ARENA_TYPE arena) => Get($"DATAKEY_SEASON_{arena}");
    public void SetArenaSeason(E_ARENA_TYPE arena, int season) => Set($"DATAKEY_SEASON_{arena}", season);

    /// <summary>The lobby that the character goes back to.</summary>
    public int LastLinkedLobby { get => Get(DATAKEY_LAST_LINKED_LOBBY); set => Set(DATAKEY_LAST_LINKED_LOBBY, value); }

    public bool MainMenuFold { get => Get(DATAKEY_MAIN_MENU_FOLD, 1) == 1; set => Set(DATAKEY_MAIN_MENU_FOLD, value ? 1 : 0); }

    /// <summary>What the character says to whom it has killed.</summary>
    public int KillMessageIndex { get => Get(DATAKEY_KILL_MESSAGE); set => Set(DATAKEY_KILL_MESSAGE, value); }

    /// <summary>What it says to its killer.</summary>
    public int DeadMessageIndex { get => Get(DATAKEY_DEAD_MESSAGE); set => Set(DATAKEY_DEAD_MESSAGE, value); }

    public int LastPlayMapIndexHollin => Get(DATAKEY_LASTPLAYMAP_HOLLIN);
    public void SetLastPlayMapIndexHollin(int mapIndex) => Set(DATAKEY_LASTPLAYMAP_HOLLIN, mapIndex);
    public int LastPlayMapIndexTarsk => Get(DATAKEY_LASTPLAYMAP_TARSK);
    public void SetLastPlayMapIndexTarsk(int mapIndex) => Set(DATAKEY_LASTPLAYMAP_TARSK, mapIndex);

    public int CastleWarBid { get => Get(CASTLEWAR_BID); set => Set(CASTLEWAR_BID, value); }
    public int CastleWarBidNew { get => Get(CASTLEWAR_BID_NEW); set => Set(CASTLEWAR_BID_NEW, value); }
    public int CastleWarAttackGuildNew { get => Get(CASTLEWAR_ATTACK_GUILD_NEW); set => Set(CASTLEWAR_ATTACK_GUILD_NEW, value); }
    public int CastleWarHonorReward { get => Get(CASTLEWAR_HONOR_REWARD); set => Set(CASTLEWAR_HONOR_REWARD, value); }
    public int CastleWarSiegeWarNew { get => Get(CASTLEWAR_SIEGE_WAR_NEW); set => Set(CASTLEWAR_SIEGE_WAR_NEW, value); }
    public int CastleWarMyCastle { get => Get(CASTLEWAR_MY_CASTLE); set => Set(CASTLEWAR_MY_CASTLE, value); }
    public int CastleWarAdmin { get => Get(CASTLEWAR_ADMIN); set => Set(CASTLEWAR_ADMIN, value); }
    public int CastleWarNoEnter { get => Get(CASTLEWAR_NOENTER); set => Set(CASTLEWAR_NOENTER, value); }

    public int MoonstoneAutoSellCompletion
    {
        get => Get("DATAKEY_MOONSTONE_AUTO_SELL_COMPLETION");
        set => Set("DATAKEY_MOONSTONE_AUTO_SELL_COMPLETION", value);
    }

    public int MoonstoneAutoSellGrade
    {
        get => Get("DATAKEY_MOONSTONE_AUTO_SELL_GRADE");
        set => Set("DATAKEY_MOONSTONE_AUTO_SELL_GRADE", value);
    }

    public int MoonstoneAutoSellBonusEnchant
    {
        get => Get("DATAKEY_MOONSTONE_AUTO_SELL_BONUS_ENCHANT");
        set => Set("DATAKEY_MOONSTONE_AUTO_SELL_BONUS_ENCHANT", value);
    }

    public int MoonstoneAutoSellRarity
    {
        get => Get("DATAKEY_MOONSTONE_AUTO_SELL_RARITY");
        set => Set("DATAKEY_MOONSTONE_AUTO_SELL_RARITY", value);
    }

    public int MoonstoneDevelopCompletionAutoSelectCompletion
    {
        get => Get("DATAKEY_MOONSTONE_DEVELOP_COMPLETION_AUTO_SELECT_COMPLETION");
        set => Set("DATAKEY_MOONSTONE_DEVELOP_COMPLETION_AUTO_SELECT_COMPLETION", value);
    }

    /// <summary>The lowest grade until the player sets another: below it there is nothing to select.</summary>
    public int MoonstoneDevelopCompletionAutoSelectGrade
    {
        get => Get("DATAKEY_MOONSTONE_DEVELOP_COMPLETION_AUTO_SELECT_GRADE", 1);
        set => Set("DATAKEY_MOONSTONE_DEVELOP_COMPLETION_AUTO_SELECT_GRADE", value);
    }

    public int MoonstoneDevelopCompletionAutoSelectRarity
    {
        get => Get("DATAKEY_MOONSTONE_DEVELOP_COMPLETION_AUTO_SELECT_RARITY");
        set => Set("DATAKEY_MOONSTONE_DEVELOP_COMPLETION_AUTO_SELECT_RARITY", value);
    }

    /// <summary>Turns to the options of the account and its selected character.</summary>
    public void LoadAll(AccountInformation accountInfo) => SetOwners(accountInfo.MasterNumber, accountInfo.SelectedCharacterNumber);

    public void SetMasterNumber(long masterNumber)
    {
        if (m_MasterNumber != masterNumber)
            SetOwners(masterNumber, 0);
    }

    public void OnSelectCharacter(long characterNumber)
    {
        SetOwners(m_MasterNumber, characterNumber);
        if (LastLinkedLobby == 0)
            LastLinkedLobby = UserDataStorage.AccountInfo.Value.SelectedRealm?.Index == (int)E_REALM.HOLLIN ? HollinLobby : TarskLobby;
    }

    /// <summary>Whether the character has watched the film that opens the map.</summary>
    public bool GetMovieScenePlay(int mapIndex) => !GameApp.repeatMovieSceneIntro && Preferences.Has(MovieKey(mapIndex));

    /// <summary>Shows the films again, for as long as the game runs.</summary>
    public void ClearAllMovieScenePlay() => GameApp.repeatMovieSceneIntro = true;

    public void SetMovieScenePlay(int mapIndex) => Preferences.Set(MovieKey(mapIndex), 1);

    /// <summary>Deletes what is stored; the value in use stays until another character is selected.</summary>
    public void ClearCastleWarBid() => Preferences.Delete(GetDataKey(CASTLEWAR_BID));

    /// <summary>Where an option of the selected character is stored.</summary>
    public string GetDataKey(string dataKey) => Key(m_CharacterNumber, dataKey);

    private string MovieKey(int mapIndex) => GetDataKey(string.Format(CultureInfo.InvariantCulture, DATAKEY_MOVE_PLAY_FORMAT, mapIndex));

    private static string Key(long owner, string name) => string.Create(CultureInfo.InvariantCulture, $"{owner}_{name}");

    private void SetOwners(long masterNumber, long characterNumber)
    {
        if (m_MasterNumber == masterNumber && m_CharacterNumber == characterNumber)
            return;

        m_MasterNumber = masterNumber;
        m_CharacterNumber = characterNumber;
        m_Values.Clear();
    }

    private int Get(string name, int otherwise = 0) => Get(name, otherwise, m_CharacterNumber);

    private int Get(string name, int otherwise, long owner)
    {
        if (!m_Values.TryGetValue(name, out var value))
            m_Values.Add(name, value = Preferences.Get(Key(owner, name), otherwise));
        return value;
    }

    private void Set(string name, int value) => Set(name, value, m_CharacterNumber);

    private void Set(string name, int value, long owner)
    {
        m_Values[name] = value;
        Preferences.Set(Key(owner, name), value);
    }
}
