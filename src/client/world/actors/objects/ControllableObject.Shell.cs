public partial class ControllableObject
{
    public ControllableObjState State { get; set; }

    public void InitAngle() { }

    public void SetPlayerbyActorID(uint actorId) { }

    /// <summary>
    /// Constant null, so a reader has to allow for there being no player.
    /// </summary>
    public CharacterObject? Player => null;

    public MonsterEffectPropertyAdapter? MonsterEffectAdapter => null;
}
