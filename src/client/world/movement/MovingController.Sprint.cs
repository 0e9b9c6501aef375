using System.Numerics;
using Engine;
using Keys = ClientConfigData.Keys;
using Triggers = AnimationController.AnimationTriggerTypes;

// The longer a character keeps running, the higher its sprint level.
public sealed partial class MovingController
{
    /// <summary>Seconds between two flourishes of a sprinting character, and the most that chance adds.</summary>
    private const float m_nextSprintIdleTime = 5, SprintIdleJitter = 3;

    private readonly SimpleCoroutine m_SimpleCoroutine = new();
    private long m_SimpleCorUId = -1;
    private List<SprintData>? m_SprintDataList;
    private bool m_EnableSprint;
    private bool m_AllowSprint = true;
    private int currentSprintSpeedIndex;
    private float startMoveTime;
    private float m_currentSprintIdleTime;

    private bool m_MovingSlowly;
    private float m_CheckMoveSqrDistance;
    private Vector3 m_PrevMoveCheckedPos;

    /// <summary>Raised with the new level's row.</summary>
    public XAction<SprintData> OnSprintChanged { get; } = new();

    /// <summary>Null for an actor whose class has no sprint levels.</summary>
    public SprintData? CurrentSprintData => m_SprintDataList?[currentSprintSpeedIndex];

    public bool IsSprinting => currentSprintSpeedIndex > 0;

    /// <summary>Off in battle mode.</summary>
    public bool AllowSprint
    {
        get => m_AllowSprint;
        set
        {
            m_AllowSprint = value;
            if (!value && IsSprinting)
                StopSprintAndMove();
        }
    }

    public void SetEnableSprint(bool enable)
    {
        // Its state changes are no longer heard, so a run that is under way ends here.
        if (!enable && isMoving)
            OnExitMoveState();
        m_EnableSprint = enable && m_SprintDataList is not null;
    }

    public void StopSprintAndMove()
    {
        startMoveTime = Clock.Time;
        SprintSpeedChange(0);
        if (Controller.AIState == AIStateTypes.Move)
            Animation?.SetAnimState(AnimState.Move);
    }

    public void SprintSpeedChange(int next)
    {
        if (next == currentSprintSpeedIndex || m_SprintDataList is not { } levels)
            return;

        var (data, level) = (Actor.LivingData, levels[next]);
        data.StatusModify[StatusData.StatusTypes.MovingSpeed]?.Value_Total += level.Speed - levels[currentSprintSpeedIndex].Speed;
        data.UpdateStatusCurrent();

        CreateEffect(level.StartEffect, null);
        UpdateHoldEffect(next);
        currentSprintSpeedIndex = next;
        UpdateGroundEffect(m_currentFieldMaterialType);
        AnimateSprintLevel(next);
        OnSprintChanged.Do(level);
    }

    /// <summary>Starts the check that ends the sprint of an actor that does not get on, as against a wall.</summary>
    public void CheckMovingSlowly()
    {
        m_SimpleCoroutine.StopCoroutine(m_SimpleCorUId);
        m_SimpleCorUId = m_SimpleCoroutine.StartCoroutine(CoCheckMovingSlowly(ClientConfigDataTable.instance.FindFloatValue(Keys.SPRINT_MOVE_CHECK_INTERVAL, 1)));
    }

    private void InitSprint()
    {
        Actor.OnFieldMaterialChanged.Add(UpdateGroundEffect);
        m_currentFieldMaterialType = Actor.FieldMaterialType;
        m_SprintDataList = SprintDataTable.instance.GetList(Actor is BotObject bot ? bot.BotData.Record.AppearanceCharacterIndex : Actor.LivingData.ID);
        SetEnableSprint(true);

        var distance = ClientConfigDataTable.instance.FindFloatValue(Keys.SPRINT_MOVE_CHECK_DISTANCE, 0);
        m_CheckMoveSqrDistance = distance * distance;
        CheckMovingSlowly();
    }

    private void OnEnterMoveState()
    {
        (isMoving, startMoveTime) = (true, Clock.Time);
        SprintSpeedChange(0);
        UpdateGroundEffect(m_currentFieldMaterialType);

        // A sprint ends after the move state, when the agent no longer takes the speed.
        APINav?.SetSpeed(MovingSpeed);
    }

    private void OnExitMoveState()
    {
        isMoving = false;
        UpdateStopEffect();
        SprintSpeedChange(0);
        ClearGroundEffect();
        ClearHoldEffect();
    }

    private void UpdateSprintMoving()
    {
        if (!m_EnableSprint)
            return;

        if (IsSprinting && Clock.Time - m_currentSprintIdleTime > m_nextSprintIdleTime)
        {
            m_currentSprintIdleTime = Clock.Time + Chance.Source.NextSingle() * SprintIdleJitter;
            Animation?.SetAnimaionTrigger(Triggers.SprintIdleTrigger);
        }

        // The top level lasts for ever, which ends the loop.
        var elapsed = Clock.Time - startMoveTime;
        while (elapsed >= CurrentSprintData!.Duration)
        {
            if (m_MovingSlowly || !m_AllowSprint || Controller.AIState != AIStateTypes.Move)
            {
                startMoveTime = Clock.Time;
                return;
            }
            SprintSpeedChange(currentSprintSpeedIndex + 1);
        }
    }

    private void AnimateSprintLevel(int level)
    {
        if (level == 0)
        {
            Animation?.ClearSprintAnimFlag();
            APINav?.SetStoppingDistance(0);
        }
        else if (level == 1)
        {
            Animation?.SetAnimaionTrigger(Triggers.ToSprintTrigger);
            Animation?.SetAnimState(AnimState.Sprint);
            m_currentSprintIdleTime = Clock.Time;
        }
    }

    private IEnumerator<float> CoCheckMovingSlowly(float interval)
    {
        while (true)
        {
            yield return SimpleCoroutine.WaitForSeconds(interval);
            m_MovingSlowly = Vector3.DistanceSquared(Owner.Position, m_PrevMoveCheckedPos) < m_CheckMoveSqrDistance;
            m_PrevMoveCheckedPos = Owner.Position;
            if (m_MovingSlowly && IsSprinting)
                StopSprintAndMove();
        }
    }
}
