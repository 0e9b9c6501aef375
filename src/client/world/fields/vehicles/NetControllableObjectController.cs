/*
 * Drives a vehicle only while its state is IN_CONTROL; in any other state a frame ends before even
 * the base class's work. InitData sets up death handling, the obstacle and navigation once, and
 * each frame then passes the control, turn and state checks before UpdateState runs.
 */
using Engine;
using static AIStateTypes;

/// <summary>Moves a vehicle that stands free or is driven by another player.</summary>
public sealed class NetControllableObjectController : RelayedController
{
    private ControllableObject Vehicle => (ControllableObject)m_Owner;

    public bool IsInControlState => Vehicle.State == ControllableObjState.IN_CONTROL;

    public override void InitData()
    {
        base.InitData();
        HearOfOwnStates();
        OnUpdateDieFinish.Add(Vehicle.PlayerToExtricate);
        API_SetDieStateAndActive(true, 0);
        API_SetUseDissolveEffect(false, 0);
        AddObstacle();
        APINav.SetEnable(false);
        Vehicle.RemoveTranslator();
    }

    protected override void EachFrame()
    {
        if (!IsInControlState)
            return;

        base.EachFrame();
        if (HasTurn() && HasUpdate(m_aiState))
            UpdateState();
    }

    protected override void UpdateIdle()
    {
        base.UpdateIdle();
        // Idling switches navigation off again if it has come on since InitData.
        if (m_aiState == Idle && APINav.IsNavMeshEnable)
            APINav.SetEnable(false);
    }

    /// <summary>
    /// The ranges compare enum values, so reordering AIStateTypes would change which states get
    /// updates.
    /// </summary>
    private static bool HasUpdate(AIStateTypes state) => state is Idle or Move or Dash or (>= Attack and <= Skill04) or Skill06 or (>= Evade and <= Specialize03)
        or (>= Block and <= StandIdle) or (>= Happy and <= FieldEnding) or Returning or FindItem or FindItemLoop or WingFly or SiegeLoop;
}
