/// <summary>What moves, animates, fights and thinks for an actor. Each kind of actor has some of it.</summary>
public partial class ControllerCollection
{
    public BController? BController { get; set; }
    public MovingController? MovingController { get; set; }
    public ReturnController? ReturnController { get; set; }
    public PassiveSkillController? PassiveSkillController { get; set; }
    public LivingObjectUtilityController? LivingObjectUtilityController { get; set; }
}
