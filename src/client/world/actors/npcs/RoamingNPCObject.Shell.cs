public partial class RoamingNPCObject : MonsterObject
{
    public static bool IsMobTypeRoamingNPC(E_MOB_TYPE type) => type is E_MOB_TYPE.NPC_WALK or E_MOB_TYPE.NPC_RUN;

    /// <summary>
    /// Empty body: alpha is ignored and the look stays as it is.
    /// </summary>
    public void ApplyTransparent(float alpha) { }

    public void RestoreTransparent() { }
}
