/*
 * Reports the monsters this client runs to the game server, applies what the server says of
 * monsters, and books the reward of a kill. The senders work only once the host has finished
 * loading. The movement receivers check the numbers of a notice before the monster manager or the
 * actor's controller gets them. A kill reward first changes gold and experience in the stored
 * data, then goes to the item notices, and last to the coin effect, the special dungeon's record
 * and the reward display, as the scene allows.
 */
using System.Numerics;
using Engine;

// What the client that runs a monster reports of it, what the others hear, and what a kill is worth.
public static partial class PacketFlow
{
    public static void Send_PQ_MobState(uint actorId, AIStateTypes aiState, Vector3 position)
    {
        if (ClientLoading.isHostLoadComplete)
            NetworkManager.instance.SendToGameServer(new CS_MobState { actorId = actorId, nClientState = (int)aiState, stPos = position.ToPos3D() });
    }

    public static void Send_CS_MobMove(
        uint actorId, AIStateTypes aiState, Vector3 currentPos, Vector3 currentAngle, Vector3 targetPos, float delay, float height)
    {
        // A report made before loading is complete is dropped, not queued, so the caller has to
        // send a later one itself.
        if (!ClientLoading.isHostLoadComplete)
            return;

        // The cast cuts off the fraction of the delay: 250.9 goes out as 250.
        NetworkManager.instance.SendToGameServer(new CS_MobMove
        {
            actorId = actorId,
            clientState = (int)aiState,
            currentPos = currentPos.ToPos3D(),
            currentDirection = currentAngle.ToPos3D(),
            targetPos = targetPos.ToPos3D(),
            delay = (uint)delay,
            height = height,
        });
    }

    public static void Recv_HN_MobInfo(SC_MobInfo notice)
    {
        // One bad position drops the whole notice. Only the value 1 counts as a spawn.
        if (PacketFlow_Actor.AreFinite(notice.stMobInfo.stPos))
            MonsterManager.instance.UpdateMonsterInfo(notice.stMobInfo, init: false, spawn: notice.isRespwan == 1);
    }

    public static void Recv_SC_MobMove(SC_MobMove notice)
    {
        // The notice is applied whole or not at all: an unknown actor, a number that is no AI
        // state, or a NaN or infinite value ends it before anything has changed.
        if (!PacketFlow_Actor.TryGetActor(notice.actorId, out LivingObject? actor) || !PacketFlow_Actor.IsAIState(notice.clientState) ||
            !PacketFlow_Actor.AreFinite(notice.currentPos, notice.currentDirection, notice.targetPos) || !float.IsFinite(notice.height))
        {
            return;
        }

        var (controller, state, target) = (actor.Controllers.BController, (AIStateTypes)notice.clientState, notice.targetPos.ToVector3());
        // None leaves the present state as it is, and a state that the controller already has is
        // not set again.
        if (state != AIStateTypes.None && state != controller.AIState)
            actor.SetAiState(state);
        controller.API_SetPosition(notice.currentPos.ToVector3(), notice.currentDirection.ToVector3());
        controller.SetPositionFromServer(notice.targetPos, notice.targetPos, false);
        PacketFlow_Actor.Push(actor, target, notice.delay, notice.height);
    }

    public static void Recv_HA_KillMob(SC_KillMobReward reward)
    {
        UserDataStorage.AccountInfo.Value.UpdateCurrency(new CurrencyUpdateInfo(CurrencyType.Gold, UpdateMethodTypes.Add, reward.nRewardCoin));
        // Without a selected character, at the top level, or when the table yields no top level,
        // no experience is added: a comparison with null is false.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character && character.Level < CharacterLevelDataTable.instance.GetCharacterLevelData_MaxLevel()?.Level)
            character.Exp.Value += reward.nRewardExp;
        ShowKillItems(reward);

        var scenes = SceneManager.instance;
        if (reward.nRewardCoin > 0 && (scenes.IsFieldScene() || scenes.IsDungeonScene() || scenes.IsSpecialDungeonScene()))
            DropCoins(MonsterManager.instance.GetMonsterByFieldObjectID(reward.dwFieldMobIndex));
        if (scenes.IsSpecialDungeonScene())
            UserDataStorage.SpecialDungeonInfo.AddReward(reward);
        // Either amount is enough, so a kill that gives 0 experience and 20 coins is still shown.
        if (scenes.IsBattleScene() && (reward.nRewardExp != 0 || reward.nRewardCoin != 0))
            KillReceiveManager.instance.Show(reward.nRewardExp, reward.nRewardCoin);
    }

    private static void ShowKillItems(SC_KillMobReward reward)
    {
        TryGetScreen<UI_AlarmManager>(out var alarms);
        if (reward.type == KillMobRewardType.BOSS_DAILY)
        {
            if (alarms.Exists())
                alarms.SetFieldItemGet(reward.pReward);
            // The coins become the first entry of the prize, ahead of the items: 500 coins and two
            // rewards make three entries. The prize is stored even when there is no alarm screen.
            if (FieldManager.instance is var field && field.Exists())
                field.Prize = [new() { type = E_REWARD_TYPE.COIN, amount = (uint)reward.nRewardCoin }, .. reward.pReward];
            return;
        }

        foreach (var item in reward.pReward)
        {
            // Entries of other types, and items with index 0, get no notice here.
            if (item.type != E_REWARD_TYPE.ITEM || item.refIndex == 0)
                continue;
            if (alarms.Exists())
                alarms.SetFieldItemGet(item);
            // This stands outside the alarm check, so a unique item is announced without that
            // screen too.
            if (item.isUnique)
                GameApp.instance.UniqueNotificationManager.OnRewardKillMobItem(item);
        }
    }

    private static void DropCoins(MonsterObject? monster)
    {
        var player = CharacterManager.instance.Player;
        // The monster may already be gone when its reward arrives; then there is neither sound nor
        // coin.
        if (!monster.Exists() || !player.Exists())
            return;

        SoundManager.instance.PlayByKey(new AudioKey(DropCoin.COIN_DROP_AUDIO_KEY), player);
        // The upper bound is exclusive, as in Random.Next, so 3 or 4 coins drop whatever the
        // amount of the reward.
        for (var coins = Chance.Source.Next(3, 5); coins > 0; coins--)
            DropCoin.Create(monster, player);
    }
}
