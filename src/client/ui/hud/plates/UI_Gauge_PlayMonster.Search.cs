/*
 * Finds actors around the player with sphere queries and works out which plates must come and go.
 * The public searches add to the caller's list without clearing it, which lets UpdateTrackedActors
 * gather several kinds in one list. It compares that list with m_UsingLivingObjects and hands the
 * differences to ExitProcess and EnterProcess.
 */
using Engine;

// Who is near enough for a plate.
public sealed partial class UI_Gauge_PlayMonster
{
    private static SceneLayerMaskCollection LayerMasks => SceneManager.instance.LayerMasks;

    public static void GetMonsterListInBattle(float cullDistMeter, List<LivingObject> newTargetList) =>
        Search(cullDistMeter, LayerMasks.Monster, newTargetList, static actor => actor is MonsterObject && !actor.CompareAIState(AIStateTypes.Die));

    public static void GetPlayerListNear(float cullDistMeter, List<LivingObject> newTargetList) =>
        Search(cullDistMeter, LayerMasks.Character, newTargetList, static actor =>
            actor is CharacterObject { CharacterType: not CharacterTypes.FieldPreview });

    public static void GetControllableObjectListNear(float cullDistMeter, List<LivingObject> newTargetList) =>
        Search(cullDistMeter, LayerMasks.Monster, newTargetList, static actor => actor is ControllableObject && !actor.IsPlayer());

    public static void GetBotListNear(float cullDistMeter, List<LivingObject> newTargetList) =>
        Search(cullDistMeter, LayerMasks.Bot, newTargetList, static actor => actor is BotObject);

    private static void Search(float radius, int layerMask, List<LivingObject> found, Func<LivingObject, bool> isWanted)
    {
        // The pattern only names the value; Exists does the test. With no centre nothing is added,
        // so a refresh then takes all plates away.
        if (PlayerSide.Actor is var center && !center.Exists())
            return;

        foreach (var collider in PhysicsUtility.OverlapSphere(center.Owner.Position, radius, layerMask))
        {
            // An actor with several colliders is hit several times. Contains keeps him single,
            // because EnterProcess would throw on a second entry with the same key.
            if (collider.Owner.Get<LivingObject>() is var actor && actor.Exists() && isWanted(actor) && !found.Contains(actor))
                found.Add(actor);
        }
    }

    private void UpdateTrackedActors()
    {
        using var foundScope = new ListPoolScope<LivingObject>(out var found);
        GetMonsterListInBattle(m_cullDistanceMeter, found);
        GetPlayerListNear(m_cullDistanceMeterForPlayer, found);
        GetControllableObjectListNear(m_cullDistanceMeterForPlayer, found);
        GetBotListNear(m_cullDistanceMeterForPlayer, found);

        using var lostScope = new ListPoolScope<LivingObject>(out var lost);
        foreach (var actor in m_UsingLivingObjects)
        {
            // Remove does two jobs: it tells whether the actor is still near, and it leaves only
            // newcomers in found. With A and B tracked and B and C found, lost becomes A and found
            // becomes C.
            if (!found.Remove(actor))
                lost.Add(actor);
        }
        // Leavers go first, so that their plates are back in the queue when newcomers ask for one.
        // They are gathered in a list of their own because ExitProcess changes
        // m_UsingLivingObjects, which must not happen while it is being enumerated.
        ExitProcess(lost);
        EnterProcess(found);
    }
}
