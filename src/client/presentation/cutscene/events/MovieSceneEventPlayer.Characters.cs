/*
 * Carries out the events that act on characters. Most events for the player and the arena opponent
 * go through Place, SetState, SetAnimState or LoadAndPlayClip, which do nothing when the actor is
 * missing. Hidden NPCs, changed bots and loaded clips are noted in three lists, and Destroy drains
 * these at the end to show, reset or unload what they hold. Positions and AI states of players are
 * not recorded here, so those lists cannot bring them back.
 */
using System.Numerics;
using Engine;

// The player, his bots, his arena opponent, other players and NPCs.
public sealed partial class MovieSceneEventPlayer
{
    private const string PLAYER = "Player";

    /// <summary>
    /// Holds one entry per successful load, not per path: a file played twice is handed to
    /// UnloadAsset twice.
    /// </summary>
    private readonly List<Motion> m_animationClipList = [];
    private readonly List<NPCObject> NpcShowList = [];
    private readonly List<BotObject> stateModifiedBot = [];

    private static CharacterObject? ArenaEnemy => ColosseumManager.instance.ArenaPvpModeController.EnemyCharacter;

    [MovieSceneEventFuncType("Shows or hides an NPC", "NPC")]
    public void NPCShow(uint id, bool show)
    {
        if (NPCManager.instance.GetNPC(id) is var npc && !npc.Exists())
            return;

        npc.Owner.Active = show;
        // Taking the NPC out before adding it keeps it in the list at most once. Hide, hide leaves
        // one entry; hide, show leaves none, so the cleanup touches only NPCs that are still
        // hidden.
        NpcShowList.Remove(npc);
        if (!show)
            NpcShowList.Add(npc);
    }

    [MovieSceneEventFuncType("Sets the AI state of one of the player's bots", "Bot")]
    public void BotState(uint id, AIStateTypes state)
    {
        // "is var" matches even null and merely names the result; Exists() is the real test. This
        // form recurs throughout the class.
        if (BotManager.instance.GetPlayerOwnedBots().Find(bot => bot.BotData.ID == id) is var found && !found.Exists())
            return;

        SetState(found, state);
        // The earlier state is not stored. RestoreAllBotState sets Idle, whatever the bot was
        // doing before.
        stateModifiedBot.Add(found);
    }

    /// <summary>
    /// The flag is turned round: show = false sets the lock held under the MovieScene reason, show
    /// = true releases it.
    /// </summary>
    [MovieSceneEventFuncType("Shows or hides the other players", PLAYER)]
    public void NetPlayerShow(bool show) => CharacterManager.instance.ShowNetPlayers.Lock(CharacterManager.NetPlayerHideTypes.MovieScene, !show);

    [MovieSceneEventFuncType("Shows or hides the player", PLAYER)]
    public void PlayerShow(bool show)
    {
        // The pre-play test comes first, so CharacterManager is not asked for the player there.
        // Destroy also calls this with true, whether or not an event hid him.
        if (!GameAppPrePlay.IsPrePlay && Player.Exists())
            Player.BaseObject.ShowIf(show);
    }

    [MovieSceneEventFuncType("Places the player", PLAYER)]
    public void PlayerPosition(Vector3 position) => Place(Player, position);

    [MovieSceneEventFuncType("Places and turns the player", PLAYER)]
    public void PlayerPositionAndRotation(Vector3 position, Vector3 angle) => Place(Player, position, angle);

    [MovieSceneEventFuncType("Sets the player's AI state", PLAYER)]
    public void PlayerState(AIStateTypes aiState) => SetState(Player, aiState);

    [MovieSceneEventFuncType("Sets the AI state of all players", PLAYER)]
    public void AllPlayerState(AIStateTypes aiState)
    {
        PlayerState(aiState);
        CharacterManager.instance.NetPlayers.ForEach(other => SetState(other, aiState));
    }

    [MovieSceneEventFuncType("Sets the player's animation state", PLAYER)]
    public void PlayerAnimState(AnimState animState) => SetAnimState(Player, animState);

    [MovieSceneEventFuncType("Plays a motion file on the player", PLAYER)]
    public void PlayerAnimation(string path) => LoadAndPlayClip(Player, path);

    [MovieSceneEventFuncType("Places the arena opponent", PLAYER)]
    public void ArenaEnemyPlayerPosition(Vector3 position) => Place(ArenaEnemy, position);

    [MovieSceneEventFuncType("Places and turns the arena opponent", PLAYER)]
    public void ArenaEnemyPlayerPositionAndRotation(Vector3 position, Vector3 angle) => Place(ArenaEnemy, position, angle);

    [MovieSceneEventFuncType("Sets the arena opponent's AI state", PLAYER)]
    public void ArenaEnemyPlayerState(AIStateTypes aiState) => SetState(ArenaEnemy, aiState);

    [MovieSceneEventFuncType("Sets the arena opponent's animation state", PLAYER)]
    public void ArenaEnemyPlayerAnimState(AnimState animState) => SetAnimState(ArenaEnemy, animState);

    [MovieSceneEventFuncType("Plays a motion file on the arena opponent", PLAYER)]
    public void ArenaEnemyPlayerAnimation(string path) => LoadAndPlayClip(ArenaEnemy, path);

    [MovieSceneEventFuncType("Sets the AI state of the actor whose object has that name", ETC)]
    public void BControllerAIState(string name, AIStateTypes aistate)
    {
        // Both the object and its controller must be found. This goes straight to the controller's
        // API, not through SetState, and leaves no record to undo.
        if (Loaded.Object(name) is var item && item.Exists() && item.Get<BController>() is var controller && controller.Exists())
            controller.API.SetAiState(aistate);
    }

    [EventFunction]
    public void AnimationClipDestroyAll() => Drain(m_animationClipList, GameResourceManager.instance.UnloadAsset);

    private static void Place(LivingObject? actor, Vector3 position, Vector3? angle = null)
    {
        if (!actor.Exists())
            return;

        // Only null means "leave the angle out". A zero vector is a value, so Place(actor, p,
        // Vector3.Zero) does turn the actor to zero angles.
        if (angle is { } facing)
            actor.Controllers.BController.API_SetPosition(position, facing);
        else
            actor.Controllers.BController.API_SetPosition(position);
    }

    private static void SetState(LivingObject? actor, AIStateTypes state)
    {
        // An actor may exist without its Controllers; the state is then dropped silently.
        if (actor.Exists())
            actor.Controllers?.LivingObjectUtilityController.SetAiState(state, skipCheckSkillAvailable: true);
    }

    private static void SetAnimState(LivingObject? actor, AnimState state)
    {
        if (actor.Exists())
            actor.Controllers.AnimationController.SetAnimState(state);
    }

    private static void PlayClip(LivingObject actor, Motion clip)
    {
        // The clip must be in the MovieScene slot before the switch to that state, or the state
        // would start with the clip that was there before.
        actor.Controllers.AnimationController.ChangeAnimationClip(AnimState.MovieScene, clip);
        SetAnimState(actor, AnimState.MovieScene);
    }

    private void LoadAndPlayClip(LivingObject? actor, string path)
    {
        // The actor is tested first, so without one nothing is loaded and nothing is left to
        // unload. The clip is recorded below only once it has loaded.
        if (!actor.Exists() || GameResourceManager.instance.Load<Motion>(path) is var clip && !clip.Exists())
            return;

        PlayClip(actor, clip);
        m_animationClipList.Add(clip);
    }

    private void RestoreAllBotState() => Drain(stateModifiedBot, static bot => SetState(bot, AIStateTypes.Idle));

    private void ShowAllNpcs() => Drain(NpcShowList, static npc => npc.Owner.Active = true);
}
