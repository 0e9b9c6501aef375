/*
 * Takes a weekday dungeon from its page to its result: the Send methods ask the server, and the
 * Recv methods act on the replies. A successful start reply registers a callback for the end of
 * host loading, which leads to PlayOpening and then, after the cut-scene or at once without one,
 * to Begin. The run's waves and rewards are kept in UserDataStorage.SpecialDungeonInfo, which
 * PlayOpening must reset before Begin counts the first wave. IndunManager's dungeon state is set
 * to in progress by Begin and to complete by the result.
 */
using BNetwork;
using Engine;

/// <summary>The weekday dungeons' requests, and what their replies do.</summary>
public static partial class PacketFlow_SpecialDungeon
{
    private const float FadeSeconds = 0.5f;

    /// <summary>Also opens the page, which stays empty until the reply.</summary>
    public static void Send_CS_WeekDayDungeonInfo()
    {
        // Without a packet nothing is sent and the page stays closed. The lock taken here is
        // released by Recv_SC_WeekDayDungeonInfo under the same packet type.
        if (PacketFlow.LockAndNewPacket<CS_WeekDayDungeonInfo>() is not { } request)
            return;
        NetworkManager.instance.SendToGameServerHostLoadComplete(request);
        UIManager.instance.PageController.Open<UIPage_DailyDungeon>();
    }

    public static void Recv_SC_WeekDayDungeonInfo(SC_WeekDayDungeonInfo reply)
    {
        // Comes before every return, so that neither a failed reply nor a page already left keeps
        // the request locked.
        PacketLock<CS_WeekDayDungeonInfo>.Unlock();
        // The player may have left the page before the reply came. Nothing is left to fill or to
        // go back from, so a failure is not logged either.
        if (!PacketFlow.TryGetScreen<UI_SpecialDungeon_Daily>(out var screen))
            return;
        if (reply.result != E_RESULT.SUCCESSED)
        {
            // Leaves the page that the request opened, which would otherwise stay empty.
            UIManager.instance.PageController.BackTo();
            GameServerHandler.LogOnFail(reply, reply.result);
            return;
        }

        screen.Init(UI_SpecialDungeon_Daily.UIData.Create(reply));
        screen.SetActiveObject(true);
    }

    /// <summary>
    /// Both days are bytes, so the compiler does not notice if they are swapped: dayOfWeek fills
    /// the field of that name, selectOfWeek fills playDayOfWeek.
    /// </summary>
    public static void Send_CS_WeekDayDungeonStart(uint mapIndex, byte dayOfWeek, byte selectOfWeek, int userCash) => NetworkManager.instance.SendToGameServer(
        new CS_WeekDayDungeonStart { playMapIndex = mapIndex, dayOfWeek = dayOfWeek, playDayOfWeek = selectOfWeek, reqUseUserCash = userCash });

    public static void Recv_SC_WeekDayDungeonStart(SC_WeekDayDungeonStart reply)
    {
        var entry = reply.clientHostEntryInfo;
        // Called before the result is checked, so the common join handling sees failures as well.
        ClientLoading.Recv_SC_JoinField_Common(reply.result, entry.mapIndex, channelFailed: false);
        if (reply.result != E_RESULT.SUCCESSED)
            return;
        // Its answer is known now but needed only in Begin, so the callback carries it through
        // loading and cut-scene.
        var changedPreset = PacketFlow.PrepareEntry(entry);
        ClientLoading.On_SC_HostLoadingComplete.Add(result =>
        {
            // A map without a weekday rule is handled like a failed load, since neither the
            // opening nor the run can go on without the rule.
            if (result == E_RESULT.SUCCESSED && WeekDayDungeonRuleDataTable.instance.Get((int)entry.mapIndex) is { } rule)
                PlayOpening(entry, rule, changedPreset);
            else
                PacketFlow.LeaveUnloadedHost(TextEnum.MESSAGE_PacketFlow_Indun_01);
        });
    }

    public static void Send_CS_WeekDayDungeonAbort() => NetworkManager.instance.SendToGameServer(new CS_WeekDayDungeonAbort());

    /// <summary>The direction shows the result screen when it has played.</summary>
    public static void Recv_SC_WeekDayDungeonResult(SC_WeekDayDungeonResult result)
    {
        UI_Timer_DailyDungeon.Hide();
        IndunManager.instance.DungeonState = DungeonProgressState.DungeonCompleteState;
        // Created disabled and filled before the scene manager is told of the outcome, so the
        // result is ready when the direction shows the screen.
        UIManager.instance.New<UI_GameResult_SpecialDungeon>(enable: false).SetResult(result);
        if (result.isCleared)
            SceneManager.instance.OnStageComplete(null);
        else
            SceneManager.instance.OnSpecialDungeonFail(result.nPlayerDead);
    }

    public static void Recv_SC_IndunAccrueRewardStatus(SC_IndunAccrueRewardStatus notice)
    {
        // On failure the three indicators keep what they last showed.
        if (notice.eResult != E_RESULT.SUCCESSED)
            return;
        IndicatorManager.DungeonIndicatorInformation.SetHasReward(notice.isHaveReward);
        IndicatorManager.DungeonEliteIndicatorInformation.SetHasReward(notice.isHaveEliteReward);
        IndicatorManager.EventDungeonIndicatorInformation.SetHasReward(notice.isHaveEventReward);
    }

    private static void PlayOpening(ClientHostEntryInfo entry, WeekDayDungeonRuleData rule, bool changedPreset)
    {
        // Init sets only the rule and the total of waves. Without this step the items, the
        // gathered count and the wave number of the last run would carry over.
        UserDataStorage.SpecialDungeonInfo.Clear();
        UserDataStorage.SpecialDungeonInfo.Init(rule);
        PacketFlow.PlaceAtStart(entry);
        var movies = MovieSceneManager.instance;
        movies.m_screenFader.SetFadeToClear(FadeSeconds, 1);
        movies.StartPlayFieldIntro(entry.mapIndex);
        // The entry is paid for: without its cut-scene the run begins all the same.
        if (!movies.PlayMoveScene(rule.MovieSceneIndex, MovieSceneManager.PlayMode.StopAndPlay, _ => Begin(rule, changedPreset), ignoreCheckPlayed: true))
            Begin(rule, changedPreset);
    }

    /// <summary>
    /// Reached from the end of the cut-scene, or directly if none could be started.
    /// </summary>
    private static void Begin(WeekDayDungeonRuleData rule, bool changedPreset)
    {
        // A change of scene ends the cut-scene too.
        if (ClientLoading.IsLoading)
            return;
        if (changedPreset)
            UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
        var screens = UIManager.instance;
        // Must exist before the wave is counted: IncreaseWaveCount updates this screen only if it
        // finds it. The count goes from 0 to 1, so a run of three waves opens with 1 and 3.
        screens.GetOrNew<UI_DailyDungeonWave>();
        UserDataStorage.SpecialDungeonInfo.IncreaseWaveCount();
        UI_Timer_DailyDungeon.ShowBelowWaves(rule.TotalPlayTime);
        screens.GetOrNew<UI_DailyDungeonReward>().Init(rule);
        PacketFlow_Indun.CS_IndunPlayPause(false);
        IndunManager.instance.DungeonState = DungeonProgressState.DungeonInProgressState;
        screens.GetOrNewAsync<UI_QuestPartyList>();
    }
}
