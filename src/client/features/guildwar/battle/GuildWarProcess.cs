using Engine;
using static GuildWarMatchupState;

/// <summary>
/// One battle between guilds as the client goes through it. The server says when a phase begins; the phase holds or frees the player and
/// keeps the gauge up to date.
/// </summary>
public abstract partial class GuildWarProcess
{
    /// <summary>Shared by all who are in no battle.</summary>
    public static readonly GuildWarProcess None = new GuildWarProcess_None();

    private readonly Dictionary<GuildWarMatchupState, State> m_StatePool = [];
    private State m_CurrentState = State.None;

    protected GuildWarProcess() => AddStates();

    /// <summary>Who holds a base, or has more people there.</summary>
    public enum ConquestSide
    {
        None = 0,
        Neutral = 1,
        Ally = 2,
        Enemy = 3,
    }

    public abstract GuildWarType GuildWarType { get; }
    public GuildWarMatchupState GuildWarStateType => m_CurrentState.StateType;
    public UI_GuildWarGauge? GuildWarGauge { get; private set; }

    /// <summary>Until the phase ends.</summary>
    public RemainTime RemainSeconds { get; private set; }

    public static GuildWarProcess Get(GuildWarType guildWarType) =>
        guildWarType is GuildWarType.BASE_CONQUEST or GuildWarType.BASE_CONQUEST2 ? new GuildWarProcess_BaseConquest(guildWarType) : None;

    public void Init()
    {
        m_CurrentState.Init();
        GuildWarGauge = null;
    }

    /// <summary>The player leaves the battle.</summary>
    public void Dispose()
    {
        ListenForLeavers(false);
        m_CurrentState.Dispose();
        OnDispose();
    }

    /// <summary>Each notice renews the time; only another phase begins anew.</summary>
    public void UpdateState(GuildWarMatchupState stateType, int remainSeconds)
    {
        RemainSeconds = remainSeconds;
        if (stateType == GuildWarStateType)
            return;

        m_CurrentState.Dispose();
        m_CurrentState.OnPassed();
        m_CurrentState = m_StatePool.GetValueOrDefault(stateType, State.None);
        m_CurrentState.Init();
        ListenForLeavers(stateType is MATCH_IN_READY or MATCH_IN_SCENE or MATCH_IN_PLAY);
    }

    public void UpdateFromServer(SC_GuildWarMatchupPlayInfo packet) => m_CurrentState.UpdateFromServer(packet);

    public T? UpdateGaugeUIFromServer<T>(SC_GuildWarMatchupPlayInfo packet) where T : UI_GuildWarGauge
    {
        if (!GuildWarGauge.Exists())
            GuildWarGauge = UIManager.instance.GetOrNew<T>();
        GuildWarGauge.UpdateViewFromServer(this, packet);
        return GuildWarGauge as T;
    }

    /// <param name="delay">Seconds that it still stays.</param>
    public void CloseGaugeUI(float delay)
    {
        if (GuildWarGauge.Exists())
            GuildWarGauge.Close(delay);
        GuildWarGauge = null;
    }

    protected abstract void AddStates();

    protected void AddState(State state) => m_StatePool.Add(state.StateType, state);

    protected virtual void OnDispose()
    {
        StopAutoGuildWarChase();
        CloseGaugeUI(0);
    }

    private void ListenForLeavers(bool on)
    {
        if (!CharacterManager.instance.Exists())
            return;
        CharacterManager.instance.OnCharacterRemoved.Remove(OnCharacterRemoved);
        PacketFlow.OnSCPlayerResurrectHost -= OnResurrect;
        if (!on)
            return;
        CharacterManager.instance.OnCharacterRemoved.Add(OnCharacterRemoved);
        PacketFlow.OnSCPlayerResurrectHost += OnResurrect;
    }

    /// <summary>A member of the player's guild has left. Whoever fell comes back.</summary>
    private static void OnCharacterRemoved(CharacterObject character)
    {
        if (ClientLoading.isHostLoadComplete && !character.IsDie() && character.GuildNumber != 0 && character.GuildNumber == UserDataStorage.GuildInfo.Value.Guild.guildNo)
            UI_SystemMessage.Show(TextEnum.GuildWarProcess_7004052.Text(character.Name), useQueue: true, playTime: 5);
    }
}

/// <summary>No battle.</summary>
public sealed class GuildWarProcess_None : GuildWarProcess
{
    public override GuildWarType GuildWarType => GuildWarType.NONE;

    protected override void AddStates() { }

    protected override bool CanSetOut(bool force) => false;

    protected override bool SetOut(out bool needToRetry) => needToRetry = false;
}

/// <summary>Bases are fought for, under either of the two rules.</summary>
public sealed class GuildWarProcess_BaseConquest(GuildWarType guildWarType) : GuildWarProcess
{
    public override GuildWarType GuildWarType => guildWarType;

    protected override void AddStates()
    {
        AddState(new State_InReady(this));
        AddState(new State_InScene(this));
        AddState(new State_InPlay(this));
        AddState(new State_Finished(this));
    }

    protected override IEnumerable<(Area Area, bool IsOurs)> Bases =>
        GuildWarGauge is UI_GuildWarGauge_BaseConquest gauge && gauge.Exists()
            ? gauge.BaseGuages.Where(static place => place.BaseArea.Exists()).Select(static place => (place.BaseArea!, place.ConquestSide == ConquestSide.Ally))
            : [];

    /// <summary>Who stands in the base stays there, and comes back when he was driven out.</summary>
    protected override bool CanSetOut(bool force) => m_ChaseTargetArea.Exists()
        && !(Player is var player && player.Exists() && m_ChaseTargetArea.Includes(player.Owner.Position)) && base.CanSetOut(force);

    protected override bool SetOut(out bool needToRetry)
    {
        var hasStarted = StartAreaChase(m_ChaseTargetArea);
        needToRetry = !hasStarted;
        return hasStarted;
    }
}
