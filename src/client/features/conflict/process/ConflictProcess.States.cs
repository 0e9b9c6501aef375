/*
 * Defines the states through which ConflictProcess goes. On a change UpdateState tells the old
 * state which one follows, disposes it and then calls Init on the new one; packets in between go
 * to UpdateFromServer. Apart from the shared None, the objects are made once for each process and
 * used again, so Dispose resets what a state remembers. Only those derived from GaugeState pass
 * packets on to the gauge; in the others no notice brings it back.
 */
using static E_CONFLICT_EVENT_STATE;

// What each state shows when it begins, and takes away when it ends.
public abstract partial class ConflictProcess
{
    private const float GaugeFarewell = 3, BossMessageSeconds = 5;

    public abstract class State(ConflictProcess? parent)
    {
        public static readonly State None = new State_None();

        public abstract E_CONFLICT_EVENT_STATE StateType { get; }

        /// <summary>The state that follows, once that is known.</summary>
        protected E_CONFLICT_EVENT_STATE StateTypeToChange { get; private set; }

        /// <summary>
        /// Null in the shared None, so State_None must not use it.
        /// </summary>
        protected ConflictProcess Parent => parent!;

        public void SetStateTypeToChange(E_CONFLICT_EVENT_STATE state) => StateTypeToChange = state;

        public virtual void Init() { }

        public virtual void Dispose() => StateTypeToChange = NONE;

        public virtual void UpdateFromServer(Packet packet) { }
    }

    /// <summary>A state in which the gauge is seen: each notice renews it.</summary>
    public abstract class GaugeState(ConflictProcess parent) : State(parent)
    {
        public override void UpdateFromServer(Packet packet) => Parent.UpdateGauge(packet);
    }

    public sealed class State_None() : State(null)
    {
        public override E_CONFLICT_EVENT_STATE StateType => NONE;
    }

    public sealed class State_PreEvent(ConflictProcess parent) : GaugeState(parent)
    {
        public override E_CONFLICT_EVENT_STATE StateType => PRE_EVENT;

        public override void Init()
        {
            Parent.CloseGaugeUI(0);
            UIManager.instance.Delete<UI_Conflict_Reward>();
        }

        public override void Dispose()
        {
            // Read before base.Dispose, which sets it back to NONE. A canceled conflict gets no
            // start banner.
            if (StateTypeToChange == IN_PROGRESS)
                UIManager.instance.GetOrNewAsync<UI_Conflict_Start>(static (_, screen) => ((UI_Conflict_Start)screen).SetConflictData(ConflictManager.instance.CurrentConflictData));
            base.Dispose();
        }
    }

    public sealed class State_InProgress(ConflictProcess parent) : GaugeState(parent)
    {
        public override E_CONFLICT_EVENT_STATE StateType => IN_PROGRESS;

        public override void UpdateFromServer(Packet packet)
        {
            base.UpdateFromServer(packet);
            Parent.GoOnToNextBase();
            // Gets null for a packet that is not a notice.
            ConflictStandIns.Direct(packet as SC_ConflictFieldNoti);
        }

        public override void Dispose()
        {
            // The process still holds the gauge here, as the next state's Init has not run, so
            // HideChase can reach it.
            Parent.StopAutoConflictChase();
            base.Dispose();
        }
    }

    public sealed class State_EndEvent(ConflictProcess parent) : GaugeState(parent)
    {
        public override E_CONFLICT_EVENT_STATE StateType => END_EVENT;

        /// <summary>The notice that follows still finds the gauge, and writes the final score into it.</summary>
        public override void Init() => Parent.CloseGaugeUI(GaugeFarewell);
    }

    public sealed class State_PostPlayReady(ConflictProcess parent) : State(parent)
    {
        public override E_CONFLICT_EVENT_STATE StateType => POST_PLAY_READY;

        public override void Init()
        {
            // END_EVENT let go of the gauge, but a notice during that state can have fetched it
            // again.
            Parent.CloseGaugeUI(0);
            // UpdateState stores the winner before it calls Init, so WinRealm is current here. The
            // && covers both realms: in a holy war neither gets the message.
            if (Parent.WinRealm is E_REALM.TARSK or E_REALM.HOLLIN && !SceneManager.instance.IsHolyWarScene())
                UI_SystemMessage.Show(TextEnum.MESSAGE_ConflictProcess_01, useQueue: false, BossMessageSeconds);
        }
    }

    public sealed class State_PostPlayTime(ConflictProcess parent) : State(parent)
    {
        public override E_CONFLICT_EVENT_STATE StateType => POST_PLAY_TIME;

        public override void Init()
        {
            Parent.CloseGaugeUI(0);
            // The gauge goes in any case; the call screen needs an enabled boss.
            if (ConflictManager.instance.IsConflictBossEnabled)
                UIManager.instance.GetOrNew<UI_Conflict_BossCall>();
        }
    }

    /// <summary>
    /// Has to be a GaugeState, since the merge popup is offered only while a notice updates the
    /// gauge.
    /// </summary>
    public sealed class State_PreEventCanceled(ConflictProcess parent) : GaugeState(parent)
    {
        public override E_CONFLICT_EVENT_STATE StateType => PRE_EVENT_CANCELED;
    }
}
