/*
 * Keeps the NPCs in reach, grouped by kind, and picks one target from them each frame while
 * talking is allowed. NPCObject enters and removes itself through its trigger. UpdateNpcTargetUI
 * takes the nearest one, SetTarget switches the action button to suit him, and MarkTarget moves
 * the marker effect, which loads on its own and may arrive later than the first target.
 */
using System.Numerics;
using Engine;
using static Brask.DataTypes.NPCData;

// The nearest NPC in reach is the target of the talk or item growth button.
public sealed partial class NPCManager
{
    private readonly MultiDictionary<NPC_GROWABLE, NPCObject> m_InteractableNpc = new();
    private Effect? m_NpcTargetingEffect;

    /// <summary>False in the other realm's fields.</summary>
    public bool AllowNPCTalk { get; set; }
    public NPCObject? TargetNPC { get; private set; }

    public void AddInteractableNPC(NPCObject npc)
    {
        var row = npc.m_npcData;
        // Only an NPC who neither talks nor has a growth kind is left out; one with a growth kind
        // is entered even when he doesn't talk. The second test keeps him from being listed twice
        // when his trigger is entered again.
        if (row is not { NPCTalkable: NPC_TALKABLE.NO, NpcGrowable: NPC_GROWABLE.Talkable } && !m_InteractableNpc.ContainsValue(row.NpcGrowable, npc))
            m_InteractableNpc.Add(row.NpcGrowable, npc);
    }

    public void RemoveInteractableNPC(NPCObject npc) => m_InteractableNpc.RemoveValue(npc.m_npcData.NpcGrowable, npc);

    /// <summary>
    /// Null, not an empty list, for a kind that has no entry.
    /// </summary>
    public List<NPCObject>? GetInteractableNpcList(NPC_GROWABLE kind) => m_InteractableNpc.TryGetValue(kind, out var npcs) ? npcs : null;

    public NPCObject? GetNearestInteractableNpc(NPC_GROWABLE kind, Vector3 position)
    {
        NPCObject? nearest = null;
        if (GetInteractableNpcList(kind) is { } npcs)
            UtilCode.Object3D.FindNearestObjectInList(position, npcs, out nearest);
        return nearest;
    }

    public void CreateNpcTargetObject() => EffectManager.instance.CreateEffectAsync(
        "FX_npctargeting", CharacterManager.instance.Player, Owner, CreateOptions.Link | CreateOptions.EnsureCreation, (_, marker, _) =>
        {
            // The marker starts hidden; a later frame's update places it if there is a target.
            m_NpcTargetingEffect = marker;
            MarkTarget(null);
        },
        LOAD_PRIORITY.EFFECT);

    private void UpdateNpcTargetUI()
    {
        // Who is in reach before the buttons are there waits for them, and who comes by while a lesson points at the skills for its end.
        var player = CharacterManager.instance.Player;
        if (!player.Exists() || !PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons) || TutorialManager.instance.ShowsSkills)
            return;

        // Item growth goes before talk: with one such NPC in reach, a nearer talker is not
        // considered.
        if (GetInteractableNpcList(NPC_GROWABLE.SoulItemGrowable) is [_, ..])
        {
            SetTarget(GetNearestInteractableNpc(NPC_GROWABLE.SoulItemGrowable, player.Owner.Position), buttons);
            return;
        }

        SetTarget(GetNearestInteractableNpc(NPC_GROWABLE.Talkable, player.Owner.Position), buttons);
        // With nobody in reach the target is null and the marker is hidden. A null target despite
        // a filled list is logged instead.
        if (!TargetNPC.Exists() && GetInteractableNpcList(NPC_GROWABLE.Talkable) is [_, ..])
            CrashReporter.instance.Log("UpdateNpcTargetUI() : GetNearestTalkableNpc is null");
        else
            MarkTarget(TargetNPC);
    }

    private void SetTarget(NPCObject? npc, UI_PlayActionButtons buttons)
    {
        // Compares buttons, not NPCs: going from one talker to another changes TargetNPC but
        // leaves the button alone. From a talker to an item grower, the talk button goes off
        // before the other comes on.
        var (before, after) = (ButtonFor(TargetNPC), ButtonFor(npc));
        TargetNPC = npc;
        if (before == after)
            return;

        if (before is { } lowered)
            buttons.OffActionButtonUI(lowered);
        if (after is { } raised)
            buttons.OnActionButtonUI(raised);
    }

    private static ActionButtonState? ButtonFor(NPCObject? npc) => !npc.Exists() ? null
        : npc.m_npcData.NpcGrowable == NPC_GROWABLE.Talkable ? ActionButtonState.NPCTalkEnable
        : ActionButtonState.NPCItemGrow;

    private void MarkTarget(NPCObject? npc)
    {
        // Until the marker has loaded there is nothing to move.
        if (!m_NpcTargetingEffect.Exists())
            return;

        if (npc.Exists())
            m_NpcTargetingEffect.Owner.Position = npc.Owner.Position;
        m_NpcTargetingEffect.Owner.Active = npc.Exists();
    }

    /// <summary>The NPCs around the player are entered anew.</summary>
    private void OnReconnectSuccess()
    {
        // Empties the lists before the refresh; done afterwards, it could drop NPCs who have just
        // been entered.
        m_InteractableNpc.Clear();
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.Controllers.MovingController.RefreshCollider();
    }
}
