/*
 * Checks what a player may enter and is told of: content locks, red dots, achievement rewards, the
 * arena season, and the login hub that starts and stops them. EnterWorld writes a small limit
 * table and puts character 12 into the shared managers; the scenarios that call it run through
 * FreshProcess.Run, since those managers are static. A login takes two steps in a fixed order: the
 * selected character number is written, then On_SC_HostLoadingComplete fires. The hub must be
 * initialized before that, or it misses the selection.
 */
using Brask.DataTypes;
using Engine;

namespace Tests.State;

public sealed class ContentTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private static ContentLimitInformation Limits => UserDataStorage.ContentLimitInfo.Value;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>A Hollin character of level 29 that has done the main quests up to group 5, and the limits of three contents.</summary>
    private static CharacterObjectData EnterWorld(string folder)
    {
        AppFolders.Persistent = folder;
        // The casts keep the rows in line with the enum numbers. A slash splits a cell by realm:
        // with realm 2 selected the second half counts, so GUILD works with 6,8, shows "For
        // Hollin" and has an empty guide text. The table must be written before BuildTables reads
        // the folder.
        File.WriteAllText(Path.Combine(folder, "TBL_CONTENT_LIMIT.txt"), $"""
            ContentType|LimitType|Params|ContentValue|Description|ContentGuideText
            {(int)E_CONTENT_TYPE.SKILL}|{(int)E_LIMIT_TYPE.LEVEL}|30|0|From level 30|Grow
            {(int)E_CONTENT_TYPE.GUILD}|{(int)E_LIMIT_TYPE.QUEST_GROUP_INDEX}|5,7/6,8|0|For Tarsk/For Hollin|Tarsk/
            {(int)E_CONTENT_TYPE.SHOP}|{(int)E_LIMIT_TYPE.UPDATE}||0|Soon|
            {(int)E_CONTENT_TYPE.ITEM_POLISH}|{(int)E_LIMIT_TYPE.HIDE}||9||
            {(int)E_CONTENT_TYPE.ITEM_POLISH}|{(int)E_LIMIT_TYPE.HIDE}||4||
            {(int)E_CONTENT_TYPE.ITEM_POLISH}|{(int)E_LIMIT_TYPE.HIDE}||9||
            """);
        TableHelper.BuildTables([typeof(ContentLimitData)], folder, TableHelper.GetLocalizedTableDirectory());

        var character = new CharacterObjectData { CharacterNumber = 12, Level = 29 };
        var characters = new SceneObject("characters").Add<CharacterManager>();
        characters.CharacterObjectDataList.Value.Add(12, character);
        characters.SelectedCharacterNumber.Value = 12;
        new SceneObject("quests").Add<QuestManager>().CompletedMainQuestGroupIndex.Value = 5;
        // Realm 2 decides which half of a split cell applies.
        UserDataStorage.AccountInfo.Value.SetSelectedRealm(new SC_SelectUserRealm { realm = 2 });
        return character;
    }

    [Fact]
    public void Contents_open_with_levels_and_quests() => FreshProcess.Run(OpenContents, folder);

    private static void OpenContents(string folder)
    {
        using var host = new Host();
        var character = EnterWorld(folder);

        // With zeros as arguments the lock is judged by the character's own level and quests.
        // Level 29 is below the 30 of the table, and 30 itself opens the content.
        Assert.True(IsLocked(E_CONTENT_TYPE.SKILL));
        character.Level = 30;
        Assert.False(IsLocked(E_CONTENT_TYPE.SKILL));
        // A level given as an argument goes before that of the character, which is 30 by now.
        Assert.True(Limits.IsContentLock(E_CONTENT_TYPE.SKILL, 29, 0));

        Assert.True(IsLocked(E_CONTENT_TYPE.GUILD));
        // The argument and the completed group are counted differently: as an argument 6 still
        // locks and 7 opens, while a completed group of 6 is enough two lines below.
        Assert.True(Limits.IsContentLock(E_CONTENT_TYPE.GUILD, 0, 6));
        Assert.False(Limits.IsContentLock(E_CONTENT_TYPE.GUILD, 0, 7));
        QuestManager.instance.CompletedMainQuestGroupIndex.Value = 6;
        Assert.False(IsLocked(E_CONTENT_TYPE.GUILD));

        Assert.True(IsLocked(E_CONTENT_TYPE.SHOP));
        // MAIL has no row in the table, which means open, with empty texts.
        Assert.False(IsLocked(E_CONTENT_TYPE.MAIL));
        Assert.Equal(("For Hollin", "", "Soon", "", "Grow"), (
            Limits.GetLockText(E_CONTENT_TYPE.GUILD), Limits.GetContentGuideText(E_CONTENT_TYPE.GUILD), Limits.GetLockText(E_CONTENT_TYPE.SHOP),
            Limits.GetLockText(E_CONTENT_TYPE.MAIL), Limits.GetContentGuideText(E_CONTENT_TYPE.SKILL)));
        // The rows hold 9, 4 and 9; the result is sorted and has no duplicates.
        Assert.Equal([4, 9], Limits.GetContentHideParams(E_CONTENT_TYPE.ITEM_POLISH)!);
        Assert.True(Limits.IsContentContainsHideParam(E_CONTENT_TYPE.ITEM_POLISH, 9));

        static bool IsLocked(E_CONTENT_TYPE type) => Limits.IsContentLock(type, 0, 0);
    }

    [Fact]
    public void A_red_dot_shows_what_its_screens_have_and_goes_with_the_player() => FreshProcess.Run(ShowRedDots, folder);

    private static void ShowRedDots(string folder)
    {
        const IndicatorState New = IndicatorState.New, Attention = IndicatorState.Attention, Lock = IndicatorState.Lock, No = IndicatorState.No;

        using var host = new Host();
        var character = EnterWorld(folder);
        PlayerLoginLogoutManager.instance.Initialize();
        IndicatorManager.instance.Initialize();
        var heard = new List<IndicatorState>();
        Action<IndicatorState> listener = heard.Add;
        // Throws at every call, so the listener after it is heard only because a failure does not
        // stop the round.
        IndicatorManager.AddIndicatorStateChangeListener(IndicatorTarget.SkillMenu, _ => throw new InvalidOperationException(), false);
        // Called at once with No. The second registration of the same delegate adds no second
        // call, as the list of heard states at the end shows.
        IndicatorManager.AddIndicatorStateChangeListener(IndicatorTarget.SkillMenu, listener, true);
        IndicatorManager.AddIndicatorStateChangeListener(IndicatorTarget.SkillMenu, listener, false);

        // EnterWorld wrote this number before the hub was initialized, so it is written again to
        // start the login that the next line completes.
        CharacterManager.instance.SelectedCharacterNumber.Value = 12;
        ClientLoading.On_SC_HostLoadingComplete.DoEach(E_RESULT.SUCCESSED);
        // The Lock of a lesser screen does not reach the menu, which turns to New. The next write
        // takes the Lock away, changes nothing for the menu and is not heard.
        IndicatorManager.SpecializeIndicatorInformation.SetIndicatorState(New | Lock);
        IndicatorManager.SpecializeIndicatorInformation.SetIndicatorState(New);
        IndicatorManager.EquipIndicatorInformation.SetIndicatorState(New);
        Assert.Equal((New, New, New), (State(IndicatorTarget.SkillMenu), State(IndicatorTarget.Inventory), State(IndicatorTarget.ItemMenu)));

        // The last step that waited in a collection has been taken.
        new SceneObject("achievements").Add<AchieveManager>();
        // Nothing in the achievements stands behind this Attention, so the successful answer below
        // takes it away and leaves New.
        IndicatorManager.EquipIndicatorInformation.SetIndicatorState(New | Attention);
        PacketFlow_Item.SC_ItemAttributeCollectionActive(new() { result = E_RESULT.SUCCESSED });
        Assert.Equal(New, State(IndicatorTarget.Inventory));

        // A menu is locked with its main screen only.
        ContentLimitManager.instance.OnLevelChange(29);
        // The lock of the skill screen replaces the New that the menu had, and a locked menu
        // passes nothing on to the main menu.
        Assert.Equal((Lock, Lock, No), (State(IndicatorTarget.Skill), State(IndicatorTarget.SkillMenu), State(IndicatorTarget.MainMenu)));
        character.Level = 30;
        ContentLimitManager.instance.OnLevelChange(30);
        // Level 30 has lifted the lock, so the New of before is back and this Attention joins it.
        IndicatorManager.SkillIndicatorInformation.SetIndicatorState(Attention);
        Assert.Equal(New | Attention, State(IndicatorTarget.MainMenu));

        // Leaving the world resets the indicators one after another, so the skill menu passes
        // through New before it reaches No.
        PlayerLoginLogoutManager.instance.OnOutToSelectCharacterPage();
        Assert.Equal((No, No), (State(IndicatorTarget.MainMenu), State(IndicatorTarget.ItemMenu)));
        // In order: registration, New of the specialization, lock at level 29, unlock at 30,
        // Attention added, then the two steps of the logout.
        Assert.Equal([No, New, Lock, New, New | Attention, New, No], heard);

        var changes = 0;
        var shop = IndicatorManager.ShopIndicatorInformation;
        shop.OnIndicatorStateChanged += _ => changes++;
        // The handler added just above must not hear the write that follows Clear, although the
        // indicator object is the same.
        IndicatorManager.instance.Clear();
        shop.SetIndicatorState(New);
        Assert.Equal(0, changes);

        static IndicatorState State(IndicatorTarget target) => IndicatorManager.GetIndicatorState(target);
    }

    [Fact]
    public void Rewards_of_achievements_wait_where_they_are_shown() => FreshProcess.Run(CountRewards, folder);

    private static void CountRewards(string folder)
    {
        using var host = new Host();
        var character = EnterWorld(folder);
        var manager = new SceneObject("achievements").Add<AchieveManager>();
        var indicator = IndicatorManager.AchieveIndicatorInformation;
        // Logs the character in on the indicator directly, without the hub.
        indicator.OnPlayerLogin(character);

        // A reward counts when the achievement is done and belongs to the achievement screen; an
        // unfinished one, one of another screen and one of the Bingo turn each give nothing.
        Assert.Equal((false, false), Add(AchieveTurnType.Day, E_SHOW_UI_TYPE.ACHIEVE, 0, AchieveState.Progressing));
        Assert.Equal((false, false), Add(AchieveTurnType.Day, E_SHOW_UI_TYPE.SEASON_BINGO, 0));
        Assert.Equal((false, false), Add(AchieveTurnType.Bingo, E_SHOW_UI_TYPE.ACHIEVE, 0));
        // An event achievement of type 2 counts as special only, one of type 1 as a normal reward.
        // Special stays true in the second result, since the earlier achievement is still in its
        // list.
        Assert.Equal((false, true), Add(AchieveTurnType.Event, E_SHOW_UI_TYPE.ACHIEVE, 2));
        Assert.Equal((true, true), Add(AchieveTurnType.Event, E_SHOW_UI_TYPE.ACHIEVE, 1));
        Assert.Equal(IndicatorState.Attention, indicator.IndicatorState);

        (bool Normal, bool Special) Add(AchieveTurnType turn, E_SHOW_UI_TYPE screen, int eventType, AchieveState state = AchieveState.Done)
        {
            var table = new AchieveDataBlock();
            table.Build([new() { Index = 1, ShowUIType = screen, IsEventActive = eventType }]);
            // The same object goes into the list and the dictionary. Index 1 is replaced in the
            // dictionary with each call, while the lists keep growing, so results add up from call
            // to call.
            manager.AchieveListByType[(int)turn].Add(manager.AllAchieveDataDic[1] = new(table.GetAll().Single()) { State = state });
            manager.SetProgressing(new() { achieveIndex = 1 });
            return (indicator.HasReward(AchieveTurnType.Max), indicator.HasSpecialAchieveReward());
        }
    }

    [Fact]
    public void The_arena_opens_and_closes_with_its_season() => FreshProcess.Run(PlaySeason, folder);

    /// <summary>
    /// The clock of the scenario. DeviceClock reads it through a lambda at each call, so writing
    /// this field moves the device time.
    /// </summary>
    private static DateTime time = new(2024, 5, 7, 12, 0, 0, DateTimeKind.Local);

    private static void PlaySeason(string folder)
    {
        DeviceClock.Set(() => time.ToUniversalTime());
        using var host = new Host();
        EnterWorld(folder);
        // TellTime goes through NetworkManager.instance, so the manager has to exist first.
        new SceneObject("Network").Add<NetworkManager>();
        TellTime();
        PlayerLoginLogoutManager.instance.Initialize();
        ContentScheduleManager.instance.Initialize();
        var season = UserDataStorage.ArenaPvpInfo.SeasonInfo;
        SetHours();
        var arena = ContentScheduleManager.instance.ArenaPvpSchedule;
        var states = new List<bool>();
        arena.AddListener(schedule => states.Add(schedule.CanEnterableTime), false);

        CharacterManager.instance.SelectedCharacterNumber.Value = 12;
        ClientLoading.On_SC_HostLoadingComplete.DoEach(E_RESULT.SUCCESSED);
        Assert.NotEqual("", arena.NextOpenTimeString);
        PassHour();
        PassHour();
        // The login at 12:00 reports closed, 13:00 open and 14:00 closed again. Setting the hours
        // and adding the listener came earlier and left no entry.
        Assert.Equal([false, true, false], states);

        // Logged out, nobody looks at the clock any more.
        SetHours();
        // The new hours, set at 14:00, have added one more false. At 15:00 they would open the
        // arena, but after the logout that hour passes without a call.
        PlayerLoginLogoutManager.instance.OnOutToSelectCharacterPage();
        PassHour();
        Assert.Equal([false, true, false, false], states);

        void SetHours()
        {
            var (info, now) = (new ArenaPVPSeason(), (int)(time - DateTime.UnixEpoch).TotalSeconds);
            // The season opens one hour from now and closes after two, so the first PassHour opens
            // it and the second closes it.
            info.SetRankedMatchOpenInfo(1, now + 3600, now + 7200);
            season.Value = info;
        }

        static void PassHour()
        {
            // The server time must be told before the schedules are updated, or they would judge
            // the new hour by the old time.
            time = time.AddHours(1);
            TellTime();
            TimeScheduleManager.instance.UpdateTimeSchedule();
        }

        // Subtracting two DateTime values ignores their kinds, so these are the seconds of the
        // local wall clock since 1970.
        static void TellTime() => NetworkManager.instance.serverTime.SetLoginTime((int)(time - DateTime.UnixEpoch).TotalSeconds, isReconnect: false);
    }

    [Fact]
    public void A_character_enters_the_world_with_its_first_field_and_leaves_it_once() => FreshProcess.Run(ComeAndGo, folder);

    private static void ComeAndGo(string folder)
    {
        using var host = new Host();
        EnterWorld(folder);
        var characters = CharacterManager.instance;
        characters.CharacterObjectDataList.Value.Add(13, new() { CharacterNumber = 13 });
        var hub = PlayerLoginLogoutManager.instance;
        var calls = new List<string>();
        hub.OnPlayerLogin += _ => throw new InvalidOperationException();
        hub.OnPlayerLogin += character => calls.Add($"in {character.CharacterNumber}");
        hub.OnPlayerLogout += character => calls.Add($"out {character.CharacterNumber}");
        hub.Initialize();

        // Nobody has entered yet, so this adds no call.
        hub.OnOutToSelectCharacterPage();
        Select(12);
        // Selecting the same character again brings neither a logout nor a second login.
        Select(12);
        // The new number alone logs 12 out, and until loading ends nobody is logged in. After 13
        // has entered, the first Clear logs it out and the second finds nobody.
        characters.SelectedCharacterNumber.Value = 13;
        Assert.Null(hub.LoginPlayerCharacterObjectData);
        Select(13);
        hub.Clear();
        hub.Clear();
        Assert.Equal("in 12, out 12, in 13, out 13", string.Join(", ", calls));

        void Select(long number)
        {
            characters.SelectedCharacterNumber.Value = number;
            // Loading that ends with FAILED still lets the character in. Clearing the event
            // afterwards means that a later login needs a subscription made since then.
            ClientLoading.On_SC_HostLoadingComplete.DoEach(E_RESULT.FAILED);
            ClientLoading.On_SC_HostLoadingComplete.Clear();
        }
    }

    [Fact]
    public void A_content_is_on_until_the_server_turns_it_off()
    {
        var switches = new ContentsSwitchManager();
        var heard = new List<bool>();
        switches.AddListenerDelegate("market", contents => heard.Add(contents.isOff));
        // A name the server has not mentioned counts as on.
        Assert.False(switches.IsOff("market"));

        // The repeated true is no change and is not heard, so three messages give two calls.
        foreach (var isOff in (bool[])[true, true, false])
            switches.OnSC_ContentsSwitchList(new() { switchList = [new() { contentsName = "market", isOff = isOff }] });
        Assert.Equal([true, false], heard);
    }
}
