using static E_CONFLICT_EVENT_STATE;

/// <summary>
/// One conflict as the client goes through it. The server says when a state begins; the state shows and hides what belongs to it.
/// What differs between the types of conflict is their gauge, and whom or what the automatic chase leads to.
/// </summary>
public abstract partial class ConflictProcess : ContestChase
{
    /// <summary>Shared by all who follow no conflict.</summary>
    public static readonly ConflictProcess None = new ConflictProcess_None();

    private readonly Dictionary<E_CONFLICT_EVENT_STATE, State> m_StatePool = [];
    private State m_CurrentState = State.None;

    protected ConflictProcess() => AddStates();

    public abstract E_FIELD_CONFLICT ConflictType { get; }
    public E_CONFLICT_EVENT_STATE ConflictStateType => m_CurrentState.StateType;

    /// <summary>Until the state ends.</summary>
    public RemainTime RemainSeconds { get; private set; }

    /// <summary>Who has won, or leads.</summary>
    public E_REALM WinRealm { get; private set; }

    public static ConflictProcess Get(E_FIELD_CONFLICT type) => type switch
    {
        E_FIELD_CONFLICT.AREA_CONQUEST => new ConflictProcess_AreaConquest(),
        E_FIELD_CONFLICT.DEATH_MATCH => new ConflictProcess_DeathMatchConquest(),
        E_FIELD_CONFLICT.BASE_CONQUEST => new ConflictProcess_BaseConquest(),
        E_FIELD_CONFLICT.BASE_CONQUEST2 => new ConflictProcess_BaseConquest2(),
        E_FIELD_CONFLICT.HOLY_WAR => new ConflictProcess_HolyWar(),
        _ => None,
    };

    public void Init()
    {
        WinRealm = E_REALM.NONE;
        m_CurrentState.Init();
        m_GaugeUI = null;
    }

    public virtual void Dispose()
    {
        m_CurrentState.Dispose();
        OnDispose();
    }

    public State GetState(E_CONFLICT_EVENT_STATE stateType) => m_StatePool.GetValueOrDefault(stateType, State.None);

    /// <summary>Each notice renews the time; only another state begins anew.</summary>
    public void UpdateState(E_CONFLICT_EVENT_STATE stateType, float remainSeconds, E_REALM winRealm)
    {
        (WinRealm, RemainSeconds) = (winRealm, remainSeconds);
        if (stateType == ConflictStateType && stateType != NONE)
            return;

        m_CurrentState.SetStateTypeToChange(stateType);
        m_CurrentState.Dispose();
        m_CurrentState = GetState(stateType);
        m_CurrentState.Init();
        OnUpdateState(stateType);
    }

    public void UpdateFromServer(Packet packet)
    {
        m_CurrentState.UpdateFromServer(packet);
        OnUpdateFromServer(packet);
    }

    public virtual void OnPlayerDead() => StopConflictChase();

    /// <summary>Asked about the areas of the type that the conflict is about.</summary>
    public virtual bool IsFoughtFor(int areaID) => true;

    public void OnResurrect()
    {
        if (UseAutoConflictChase)
            StartAutoConflictChase(null);
    }

    protected virtual void AddStates()
    {
        AddState(new State_PreEvent(this));
        AddState(new State_InProgress(this));
        AddState(new State_EndEvent(this));
        AddState(new State_PostPlayReady(this));
        AddState(new State_PostPlayTime(this));
        AddState(new State_PreEventCanceled(this));
    }

    protected void AddState(State state) => m_StatePool.Add(state.StateType, state);

    /// <summary>Who stands up again during the fight goes on with the chase.</summary>
    protected virtual void OnUpdateState(E_CONFLICT_EVENT_STATE stateType)
    {
        PacketFlow.OnSCPlayerResurrectHost -= OnResurrect;
        if (stateType != IN_PROGRESS)
            return;

        PacketFlow.OnSCPlayerResurrectHost += OnResurrect;
        UtilCode.Vibrate(SystemDefine.VibrationType.Conflict);
        TrelkAdsHandler.instance.TrackingEvent(TrelkAdsDefine.ADJUST_CONFLICT_FIRST_PLAY);
    }

    protected virtual void OnDispose()
    {
        PacketFlow.OnSCPlayerResurrectHost -= OnResurrect;
        StopAutoConflictChase();
        CloseGaugeUI(0);
    }
}
