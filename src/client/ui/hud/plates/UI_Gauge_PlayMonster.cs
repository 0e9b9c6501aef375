/*
 * Owns the plates and the pool that they come from. A routine renews the set of tracked actors
 * every 0.3 seconds, and after that the boss messages. Between those steps EachLateFrame updates
 * each plate in use and places the messages. EnterProcess and ExitProcess are where actors gain
 * and lose plates, and they change m_gaugeDictionary and m_UsingLivingObjects together. Plates ask
 * IsActiveTarget whether their actor's health is to be seen.
 */
using System.Collections;
using Engine;

/// <summary>Gives a name plate to each actor near the player, and names new states above him and above bosses.</summary>
[PlainTemplate(false)]
public sealed partial class UI_Gauge_PlayMonster : UIBase
{
    public const float GAUGE_UPDATE_TIME = 0.3f;

    /// <summary>In crowds each plate refreshes its content on one frame of a cycle of this length.</summary>
    private const int m_indexRange = 15;

    /// <summary>
    /// Idle plates, whose owner ExitProcess has cleared before queueing them.
    /// </summary>
    private readonly Queue<UI_GaugeMonster> m_uiGaugeQueue = [];
    private readonly Dictionary<LivingObject, UI_GaugeMonster> m_gaugeDictionary = [];
    /// <summary>
    /// Holds the same actors as the keys of m_gaugeDictionary. EachLateFrame looks up each of them
    /// without a test and would throw if one had no plate.
    /// </summary>
    private readonly List<LivingObject> m_UsingLivingObjects = [];
    private Routine? m_coUpdate;
    private int m_currentIndex;

    /// <summary>Of plates and messages above their actor.</summary>
    public float adjustHeight = 0.1f;
    public UI_GaugeMonster m_uiGaugeProto;
    public float m_cullDistanceMeter = 5;
    public float m_cullDistanceMeterForPlayer = 30;
    /// <summary>How long after an exchange of blows a health bar stays.</summary>
    public float m_activeTargetTime = 15;

    /// <summary>
    /// Set in WhenStarted; Place needs it to turn a world position into one on the canvas.
    /// </summary>
    public Box canvasTransform { get; set; } = null!;

    /// <summary>Whether the actor shows its health: the player has chosen it, or has lately fought it.</summary>
    public bool IsActiveTarget(LivingObject target)
    {
        // On board, the vehicle is the one that chooses targets and trades blows, so its
        // controllers are asked instead of the player's.
        var side = PlayerSide.IsBoarding ? PlayerSide.Vehicle : (LivingObject?)PlayerSide.Player;
        if (!side.Exists())
            return false;

        var chosen = (side.Controllers?.BController as ITargetingController)?.ManualTarget;
        // Either side's history is enough, so a blow counts whether it is recorded with the player
        // or with the target.
        return (chosen.Exists() && chosen.ActorID == target.ActorID) || HasFought(side, target) || HasFought(target, side);
    }

    public void Enqueue(UI_GaugeMonster uiGauge) => m_uiGaugeQueue.Enqueue(uiGauge);

    /// <summary>
    /// A new plate is made only when no idle one is left, so the pool grows with the largest crowd
    /// met so far.
    /// </summary>
    public UI_GaugeMonster Dequeue() => m_uiGaugeQueue.TryDequeue(out var plate) ? plate : CreateGaugeMonster();

    /// <summary>
    /// Expects actors that have no plate yet, since Add throws on a key that is already there.
    /// </summary>
    public void EnterProcess(List<LivingObject> enterList)
    {
        foreach (var actor in enterList)
        {
            var plate = Dequeue();
            plate.SetOwner(actor);
            m_gaugeDictionary.Add(actor, plate);
            m_UsingLivingObjects.Add(actor);
        }
    }

    public void ExitProcess(List<LivingObject> exitList)
    {
        foreach (var actor in exitList)
        {
            // An actor without a plate is passed over, so a repeated exit does no harm and queues
            // no plate twice.
            if (!m_gaugeDictionary.Remove(actor, out var plate))
                continue;

            plate.SetOwner(null);
            Enqueue(plate);
            m_UsingLivingObjects.Remove(actor);
        }
    }

    protected override void WhenEnabled()
    {
        // Stops a routine left from an earlier enabling, so that two never run side by side.
        StopRoutine(m_coUpdate);
        m_coUpdate = StartRoutine(CO_Update());
    }

    protected override void WhenStarted()
    {
        canvasTransform = UIManager.instance.canvas2DNode;
        // The template only serves for copying and must not show up as a plate without an actor.
        m_uiGaugeProto.SetVisibleTo(false);
        m_playerStateMessage = CreateMessage();
        WhileAlive.Add(CharacterManager.instance.OnStateAdded, OnStateAdded);
        WhileAlive.Add(CharacterManager.instance.OnShowCombo, OnShowCombo);
    }

    /// <summary>After the camera has moved.</summary>
    protected override void EachLateFrame()
    {
        if (PlayerSide.Player is var player && !player.Exists())
            return;

        foreach (var actor in m_UsingLivingObjects)
        {
            var plate = m_gaugeDictionary[actor];
            // The player's plate goes behind its siblings in order, so that it is drawn over the
            // others in a crowd.
            if (actor == player)
                plate.Owner.MoveLast();
            plate.UpdateUIGauge(m_currentIndex, m_indexRange);
        }
        m_currentIndex = m_currentIndex < m_indexRange ? m_currentIndex + 1 : 0;
        PlaceMessages(player);
    }

    private bool HasFought(LivingObject actor, LivingObject enemy)
    {
        // An actor without an aggro controller keeps no history, which counts as not having
        // fought.
        if (actor.Controllers?.AggroController is not { } aggro)
            return false;

        foreach (var history in aggro.EnemyHistories)
        {
            // With the default of 15, a history stamped 100 counts up to and including a clock
            // time of 115.
            if (history.Enemy == enemy && Clock.Time - history.Time <= m_activeTargetTime)
                return true;
        }
        return false;
    }

    private UI_GaugeMonster CreateGaugeMonster()
    {
        var plate = m_uiGaugeProto.Owner.Copy(Owner).Get<UI_GaugeMonster>()!;
        // Hands the plate this object, which holds the settings and IsActiveTarget; pooled plates
        // keep it, so it is done once for each copy.
        plate.InitGaugeMonster(this);
        return plate;
    }

    private IEnumerator CO_Update()
    {
        var pause = Wait.Seconds(GAUGE_UPDATE_TIME);
        while (true)
        {
            // The wait comes first, so the first plates appear 0.3 seconds after enabling, when
            // there has been time for WhenStarted to run.
            yield return pause;
            UpdateTrackedActors();
            BossStateMassage();
        }
    }
}
