/*
 * Holds or frees the player as the battle moves from phase to phase. GuildWarProcess.UpdateState
 * calls Dispose and OnPassed on the old state, then Init on the new one; when the player leaves,
 * only Dispose runs. The states of a process share its m_Commands, so one phase can release what
 * an earlier one has locked.
 */
using static GuildWarMatchupState;

// What each phase does when it begins and ends.
public abstract partial class GuildWarProcess
{
    /// <summary>Shown when all have gathered.</summary>
    public const int INTRO_MOVIESCENE = 800;

    private readonly CommandLock m_Commands = new();

    private void CommandLock()
    {
        m_Commands.Lock();
        // The method of the same name hides the class here, hence global.
        global::CommandLock.StandStill();
    }

    private void CommandUnlock() => m_Commands.Unlock();

    public abstract class State(GuildWarProcess? parent)
    {
        public static readonly State None = new State_None();

        public abstract GuildWarMatchupState StateType { get; }

        protected GuildWarProcess Parent => parent!;

        public virtual void Init() { }

        /// <summary>Also when the player leaves in the middle of it.</summary>
        public virtual void Dispose() { }

        /// <summary>Another phase begins.</summary>
        public virtual void OnPassed() { }

        /// <summary>
        /// By default a message goes to the gauge, which is created if none exists yet.
        /// </summary>
        public virtual void UpdateFromServer(SC_GuildWarMatchupPlayInfo packet) => Parent.UpdateGaugeUIFromServer<UI_GuildWarGauge_BaseConquest>(packet);
    }

    /// <summary>
    /// Has no parent, so nothing in it may use Parent; that is why it overrides the update with an
    /// empty one.
    /// </summary>
    public sealed class State_None() : State(null)
    {
        public override GuildWarMatchupState StateType => REQ;

        public override void UpdateFromServer(SC_GuildWarMatchupPlayInfo packet) { }
    }

    public sealed class State_InReady(GuildWarProcess parent) : State(parent)
    {
        public override GuildWarMatchupState StateType => MATCH_IN_READY;

        public override void OnPassed()
        {
            // Runs after Dispose, so this lock lasts into the next phase, where
            // State_InScene.Dispose or State_InPlay.Init releases it.
            Parent.CommandLock();
            MovieSceneManager.instance.PlayMoveScene(INTRO_MOVIESCENE, MovieSceneManager.PlayMode.StopAndPlay);
        }
    }

    public sealed class State_InScene(GuildWarProcess parent) : State(parent)
    {
        public override GuildWarMatchupState StateType => MATCH_IN_SCENE;

        public override void Dispose() => Parent.CommandUnlock();
    }

    public sealed class State_InPlay(GuildWarProcess parent) : State(parent)
    {
        public override GuildWarMatchupState StateType => MATCH_IN_PLAY;

        private readonly Subscriptions m_whileFought = new();

        public override void Init()
        {
            // Needed when the scene phase was skipped; after that phase the unlock simply comes a
            // second time.
            Parent.CommandUnlock();
            m_whileFought.Listen(UserDataStorage.BattleInfo.PlayType, (_, _) => Parent.FollowPlayType());
        }

        public override void Dispose()
        {
            // The listener goes first, so that a change of play type cannot start the chase again
            // after it has ended.
            m_whileFought.Clear();
            Parent.StopAutoGuildWarChase();
        }
    }

    /// <summary>The gauge keeps its last numbers.</summary>
    public sealed class State_Finished(GuildWarProcess parent) : State(parent)
    {
        public override GuildWarMatchupState StateType => MATCH_FINISHED;

        public override void Init() => Parent.CommandLock();

        public override void Dispose() => Parent.CommandUnlock();

        /// <summary>
        /// UpdateState runs before this, so even the message that brings the end no longer reaches
        /// the gauge.
        /// </summary>
        public override void UpdateFromServer(SC_GuildWarMatchupPlayInfo packet) { }
    }
}
