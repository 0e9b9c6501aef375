/// <summary>Makes an actor move as its state says.</summary>
public partial class AnimationController
{
    public enum AnimationTriggerTypes
    {
        MoveTrigger = 0,
        DashTrigger = 1,
        StandIdleTrigger = 2,
        ToSprintTrigger = 3,
        FuryTrigger = 4,
        SprintIdleTrigger = 5,
    }

    public void SetAnimState(AnimState state) { }

    public void SetAnimaionTrigger(AnimationTriggerTypes trigger) { }
}
