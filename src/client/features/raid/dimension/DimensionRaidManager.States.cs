/*
 * Runs a dimension raid as a state machine driven by the server. FieldStateChange translates the
 * server's field state, leaves the old phase and enters the new one, and OnUpdate passes each
 * frame to the current phase, which counts down the shared Context.RemainSeconds. Ready hides the
 * screens, MovieScene shows the boss and the countdown, Play frees the player, and End shows the
 * result and calls Exit. StopRun breaks off from any phase and releases the command lock. Routines
 * are started on the FieldManager and are not stopped by OnExit, so they must check for themselves
 * whether their phase still lasts.
 */
using System.Collections;
using Engine;

// The phases of a run, as the server leads through them.
public sealed partial class DimensionRaidManager
{
    private static readonly UIFrame.Layer[] LayersOfScene = [UIFrame.Layer.MOVIE_SCENE, UIFrame.Layer.SYSTEM];

    /// <summary>
    /// One object per phase, kept for later runs, so a phase must clean up in OnExit. Each phase
    /// that FieldStateChange can enter needs an entry here, or the lookup throws.
    /// </summary>
    private readonly Dictionary<RaidStates, State> m_States;
    private State? m_CurrentState;
    /// <summary>
    /// Both are unscaled clock times. A run that ends at 100 under automatic play records 99: a
    /// last input at 98 counts as left alone, one at 99.5 or later does not.
    /// </summary>
    private float m_LastUsed, m_EndedByItself;

    public DimensionRaidManager() => m_States = new()
    {
        [RaidStates.Ready] = new WaitState(this),
        [RaidStates.MovieScene] = new MovieSceneState(this),
        [RaidStates.Play] = new PlayState(this),
        [RaidStates.End] = new EndState(this),
    };

    public enum RaidStates
    {
        None = 0,
        Wait = 1,
        MovieScene = 2,
        Ready = 3,
        Play = 4,
        End = 5,
    }

    private static UIManager Screens => UIManager.instance;

    /// <summary>Automatic play has ended a run, and nobody has touched anything since. In the lobby it has nothing to do.</summary>
    public bool IsLeftInLobby => m_LastUsed < m_EndedByItself && IsLobbyScene;

    /// <summary>To be called each frame.</summary>
    public void OnUpdate()
    {
        if (Input.IsUsed)
            m_LastUsed = Clock.UnscaledTime;
        m_CurrentState?.OnUpdate();
    }

    /// <summary>The same phase again only brings its time up to date.</summary>
    public void FieldStateChange(FIELD_STATE state, float remainSeconds)
    {
        // Set before the phases are compared, so a repeated state still corrects the time, and a
        // new phase finds its own time in OnEnter.
        Context.RemainSeconds = remainSeconds;
        var next = state switch
        {
            FIELD_STATE.DIMENSION_RAID_READY => RaidStates.Ready,
            FIELD_STATE.DIMENSION_RAID_SCENE => RaidStates.MovieScene,
            FIELD_STATE.DIMENSION_RAID_PLAY => RaidStates.Play,
            FIELD_STATE.DIMENSION_RAID_END => RaidStates.End,
            _ => RaidStates.None,
        };
        if (next == RaidStates.None)
        {
            StopRun();
            return;
        }
        if (next == CurrentRaidState.Value)
            return;

        // The value changes first, so its listeners hear of the new phase before the old one has
        // cleaned up.
        CurrentRaidState.Value = next;
        m_CurrentState?.OnExit();
        m_CurrentState = m_States[next];
        m_CurrentState.OnEnter();
    }

    private void StopRun()
    {
        // Clear and Exit come here too. Without a running phase nothing happens, and the recorded
        // end of the last run is not overwritten.
        if (m_CurrentState is null)
            return;

        // The press that ends it has come just before.
        if (PlayerController.TryGetCurrent(out var player) && player.IsAutoBattle)
            m_EndedByItself = Clock.UnscaledTime - 1;
        CurrentRaidState.Value = RaidStates.None;
        m_CurrentState.OnExit();
        // From here on OnStatusNotify ignores notices until FieldStateChange has entered a phase
        // again.
        m_CurrentState = null;
        // Only Play unlocks by itself; a run stopped in another phase would otherwise keep the
        // commands locked.
        m_Commands.Unlock();
    }

    private abstract class State(DimensionRaidManager raid)
    {
        protected DimensionRaidContext Context => raid.Context;
        protected CommandLock Commands => raid.m_Commands;

        public virtual void OnEnter()
        {
            Commands.Lock();
            CommandLock.StandStill();
        }

        /// <summary>
        /// Counts on between the server's notices, each of which overwrites the value. Nothing
        /// stops it at zero.
        /// </summary>
        public virtual void OnUpdate() => Context.RemainSeconds -= Clock.UnscaledDelta;

        public virtual void OnExit() { }

        protected static void Start(IEnumerator routine) => FieldManager.instance.StartRoutine(routine);

        protected static void Play(int movie, Action<int>? onComplete = null)
        {
            MovieSceneManager.instance.ClearPlayedMovieScene();
            MovieSceneManager.instance.PlayMoveScene(movie, MovieSceneManager.PlayMode.SkipAndPlay, onComplete);
        }
    }

    /// <summary>The others are still on their way.</summary>
    private sealed class WaitState(DimensionRaidManager raid) : State(raid)
    {
        public override void OnEnter()
        {
            base.OnEnter();
            // Only the movie and system layers stay visible; OnExit brings the others back.
            Screens.OffLayerExcept(LayersOfScene);
        }

        public override void OnExit() => Screens.OnLayerAll();
    }

    /// <summary>The boss is shown, and the countdown ends with the phase.</summary>
    private sealed class MovieSceneState(DimensionRaidManager raid) : State(raid)
    {
        private const float Margin = 1;

        public override void OnEnter()
        {
            base.OnEnter();
            Start(CoEnter());
        }

        private IEnumerator CoEnter()
        {
            var movies = MovieSceneDataTable.instance;
            var countdownStart = 0f;
            if (Context.RuleData is { } rule && movies.GetMovieSceneFromPool(rule.EnterMovieScene) is { } entry)
            {
                // Time is kept free for the movie that follows a skip, too. If that takes 2
                // seconds and the countdown 5, the margin makes it 8, and the countdown starts
                // once RemainSeconds has fallen to 8.
                countdownStart += movies.GetMovieSceneFromPool(entry.OnSkip)?.Time ?? 0;
                // The entry movie is left out when it would not end within the phase; the
                // countdown still follows.
                if (entry.Time < Context.RemainSeconds)
                    Play(rule.EnterMovieScene);
            }
            if (movies.GetMovieSceneFromPool(Context.RuleData?.CountdownMovieScene ?? 0) is not { } countdown)
                yield break;

            countdownStart += countdown.Time + Margin;
            while (Context.RemainSeconds > countdownStart)
            {
                yield return null;
                // After a long stall the fight has begun already.
                if (instance.CurrentRaidState.Value != RaidStates.MovieScene)
                    yield break;
            }
            Play(countdown.GroupIndex);
        }
    }

    private sealed class PlayState(DimensionRaidManager raid) : State(raid)
    {
        private readonly Subscriptions m_Monsters = new();

        public override void OnEnter()
        {
            // Does not call the base method, which would lock the commands and hold the player
            // still.
            Commands.Unlock();
            UIPage_InGameDimensionRaid.UICollection.PlayButtonSystem.ShowIf(true);
            if (Context.RuleData is not { } rule)
                return;

            Start(CoShowStart(rule));
            // An index below 1 means that the stage has no inhibitor to watch for.
            if (rule.InhibitorObjectIndex < 1)
                return;

            var monsters = MonsterManager.instance;
            m_Monsters.Add(monsters.OnMonsterCreated, ShowInhibitor);
            m_Monsters.Add(monsters.OnMonsterSpawned, ShowInhibitor);
            // Monsters that were there before the subscription are looked at here. The list is a
            // copy, so changes to the dictionary meanwhile do not break the loop.
            foreach (var monster in monsters.MonstersByFieldObjectID.Values.ToList())
                ShowInhibitor(monster);
        }

        public override void OnUpdate()
        {
            base.OnUpdate();
            var panel = QuestManager.instance.UIQuestPartyList;
            if (!panel.Exists())
                return;
            panel.UIDailyDungeonWave.ShowIf(Context.RuleData is not null);
            panel.UIDailyDungeonWave.UpdateExpiredTime(Context.RemainSeconds);
        }

        public override void OnExit()
        {
            // This object serves the next run as well; handlers left behind would then be called
            // twice.
            m_Monsters.Clear();
            Screens.Delete<UI_DimensionRaidInhibitor>();
        }

        private static IEnumerator CoShowStart(DimensionRaidRuleData rule)
        {
            var banner = Screens.New<UI_DimensionRaidStart>();
            banner.UpdateView(rule);
            yield return Wait.Seconds(UI_DimensionRaidStart.DELAY_TIME);
            // The banner may have been closed during the wait.
            if (banner.Exists())
                banner.Close();
        }

        private void ShowInhibitor(MonsterObject monster)
        {
            // Can be reached several times for one monster; GetOrNew then fills the same panel
            // again.
            if (monster.m_fieldMobIDInServer == Context.RuleData?.InhibitorObjectIndex)
                Screens.GetOrNew<UI_DimensionRaidInhibitor>().SetData(monster.LivingData);
        }
    }

    /// <summary>The end in pictures, the banner, the reward, and the way out. Nobody is left standing there when one of them is missing.</summary>
    private sealed class EndState(DimensionRaidManager raid) : State(raid)
    {
        private const float SecondsBefore = 0.5f, SecondsOfBanner = 5, SecondsToLookAgain = 0.1f;

        private readonly DimensionRaidManager m_Raid = raid;

        public override void OnEnter()
        {
            // Unlike the base method, it asks the lock to leave input alone, since the screens
            // that follow have to be clicked.
            Commands.Lock(leavesInput: true);
            CommandLock.StandStill();
            CommandLock.DropTargets();
            CloseScreens();
            Start(CoEnd());
        }

        private static void CloseScreens()
        {
            PartyRaidController.HideScreens();
            Screens.GetLoadedUI<UI_DimensionRaidRadar>().ShowIf(false);
        }

        private IEnumerator CoEnd()
        {
            yield return Wait.Seconds(SecondsBefore);
            // Any result other than success or time out counts as defeat. A missing rule or movie
            // becomes 0, which CoPlayMovie passes over.
            yield return CoPlayMovie(Context.Result switch
            {
                DimensionRaidPlayResult.FAILED_TIME_OUT => Context.RuleData?.TimeOverMovieScene,
                DimensionRaidPlayResult.SUCCESSED => Context.RuleData?.VictoryMovieScene,
                _ => Context.RuleData?.DefeatMovieScene,
            } ?? 0);
            // Closes what may have opened during the wait and the movie.
            CloseScreens();
            Screens.New<UI_DimensionRaidResult>().UpdateView(Context.Result);
            yield return Wait.Seconds(SecondsOfBanner);
            Screens.Delete<UI_DimensionRaidResult>();
            yield return CoShowReward();
        }

        private static IEnumerator CoPlayMovie(int movie)
        {
            var movies = MovieSceneManager.instance;
            var isOver = false;
            movies.ClearPlayedMovieScene();
            // A movie that does not start would never report its end, so the routine goes on at
            // once.
            if (movie == 0 || !movies.PlayMoveScene(movie, MovieSceneManager.PlayMode.SkipAndPlay, _ => isOver = true))
                yield break;
            // Waits while the movie plays and has not reported its end, and in any case while the
            // movie mode lasts. A report that never comes does not block, because IsPlaying ends
            // the wait too.
            while (!isOver && movies.IsPlaying || movies.IsMovieSceneMode)
                yield return Wait.Seconds(SecondsToLookAgain);
        }

        private IEnumerator CoShowReward()
        {
            var members = Scores.Members.Ranked;
            // Without scores there is nothing to rank, so a message takes the place of the reward
            // screen, and closing it leads out.
            if (members.Count == 0)
            {
                UI_BMessageBox.Show(TextEnum.UI_DIMENSIONRAID_MSG_07).WhenClosed(_ => m_Raid.Exit(false));
                yield break;
            }

            // The shared result screen knows the party raid's results, so this raid's are
            // translated; whatever is neither success nor time out becomes FAILED_ALL_DIE.
            var result = Context.Result switch
            {
                DimensionRaidPlayResult.FAILED_TIME_OUT => PartyRaidResult.FAILED_TIME_OUT,
                DimensionRaidPlayResult.SUCCESSED => PartyRaidResult.CLEARED,
                _ => PartyRaidResult.FAILED_ALL_DIE,
            };
            var screen = Screens.New<UI_DungeonPartyRaidResultReward>();
            var words = result == PartyRaidResult.CLEARED ? Context.RuleData?.ResultWinTextIndex : Context.RuleData?.ResultLoseTextIndex;
            // The reward is read once, here; one that OnReward stores later does not reach this
            // screen. The routine resumes when the time is up or the player leaves.
            yield return screen.CoShowDimensionRaid(new(members, m_Raid.DimensionRaidReward, Rating: 0, result, m_Raid.GetPlayTimeString())
            {
                Title = TextEnum.UI_DIMENSIONRAID_BATTLE_RESULT_TITLE,
                Words = words is { } text ? TextDataTable.instance.GetText(text) : null,
                Icon = Context.RuleData?.StartNotifyIcon,
            });
            // If StopRun has ended the run meanwhile, m_CurrentState is null and the player is not
            // sent out a second time.
            if (m_Raid.m_CurrentState == this)
                m_Raid.Exit(false);
        }
    }
}
