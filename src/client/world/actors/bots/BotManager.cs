/*
 * Creates, lists and destroys the bots, and decides when a character bot gets its model.
 * CreateBotObject builds a body, fills its data and enters it in both Bots and BotList, which
 * Remove and Clear keep in step. A character bot starts as a bare body, and UpdateBots lets it
 * load when there is room or when it belongs to the player or his squad. That goes through
 * BotObject.FullyLoad back to AsyncCreateAvatarBotObject, whose routine waits for the avatar
 * template and hangs a copy on the body.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>The bots of the current field. Those with a character's body get their models as the budget for other players allows.</summary>
public sealed class BotManager : SingletonBehaviour<BotManager>
{
    private const float BOT_UPDATE_TIME = 0.5f;

    /// <summary>By actor id.</summary>
    public Dictionary<uint, BotObject> Bots { get; } = [];

    /// <summary>In the order of their creation.</summary>
    public List<BotObject> BotList { get; } = [];

    /// <summary>
    /// Raised when the bot is initialised and in both collections, so a listener can look it up.
    /// </summary>
    public XAction<BotObject> OnBotCreated { get; } = new();
    /// <summary>
    /// Raised while the body still stands. Remove has already taken the bot out of the collections
    /// by then; Clear still holds it, so a listener must not change BotList there.
    /// </summary>
    public XAction<BotObject> OnBotRemoved { get; } = new();

    public BotObject? GetBotObject(uint actorId) => Bots.GetValueOrDefault(actorId);

    /// <summary>
    /// FindAll builds a new list, so a caller may create or remove bots while walking it.
    /// </summary>
    public List<BotObject> GetPlayerOwnedBots() => BotList.FindAll(static bot => CharacterManager.instance.IsPlayerNumber(bot.OwnerCharacterNumber));

    /// <summary>Missing, with a warning, when its body is.</summary>
    public BotObject? CreateBotObject(uint actorId, BotData row)
    {
        // An id that is in use gives back its bot, and the new row is not looked at.
        if (Bots.TryGetValue(actorId, out var known))
            return known;

        var isMonster = row.AppearanceType == BotData.AppearanceTypes.Monster;
        if ((isMonster ? LivingObjectAppearance.CreateBaseGameObject(row) : CreateBaseCharacterObject(row)) is var body && !body.Exists())
        {
            Debug.LogWarning($"Bot {row.Index} has no body.");
            return null;
        }

        body.Layer = Layers.IndexOf("Bot");
        var (bot, data) = (body.Add<BotObject>(), new BotObjectData());
        // The row goes in before InitData, which reads the scale from it.
        data.SetDataTable(row);
        bot.BaseObject = body.FindPath("Object");
        bot.InitData(data, true);
        if (isMonster)
            bot.InitComponent_Bot();
        else
            bot.InitComponent_AsyncBot();

        Bots.Add(actorId, bot);
        BotList.Add(bot);
        OnBotCreated.DoEach(bot);
        return bot;
    }

    /// <summary>A character's body, still without a model.</summary>
    public SceneObject? CreateBaseCharacterObject(BotData row)
    {
        if (ClassOf(row) is not { } record || GameResourceManager.instance.Load<SceneObject>(CharacterPaths.Characters + record.PrefabFileName) is var template && !template.Exists())
            return null;

        var body = template.Copy();
        body.Name = row.Name;
        return body;
    }

    /// <summary>
    /// An id without a bot skips the bot's own steps but is still taken from ActorManager, unless
    /// it is 0.
    /// </summary>
    public void Remove(uint actorId)
    {
        if (Bots.Remove(actorId, out var bot))
        {
            bot.Clear();
            BotList.Remove(bot);
            OnBotRemoved.DoEach(bot);
        }
        if (actorId != 0)
            ActorManager.instance.Remove(actorId);
        DestroyBody(bot);
    }

    public void Clear()
    {
        foreach (var bot in BotList)
        {
            OnBotRemoved.DoEach(bot);
            DestroyBody(bot);
        }
        BotList.Clear();
        Bots.Clear();
    }

    public void NotifyActorDead(LivingObject actor)
    {
        foreach (var bot in BotList)
        {
            if (bot.Controllers.BController is BotController controller)
                controller.OnNotifyActorDead(actor);
        }
    }

    /// <summary>
    /// Switches the child object and not the owner, whose Active flag ChangeActiveInCamp sets, so
    /// the two do not undo each other.
    /// </summary>
    public void ChangeRenderingAll(bool isOn) => BotList.ForEach(bot => bot.BaseObject!.Active = isOn);

    public void UpdateBots()
    {
        // Counts the bots admitted in this pass. With a limit of 10 and 7 characters loaded, the
        // first three waiting bots fit (7, 8 and 9 are below 10) and a fourth waits.
        var loaded = 0;
        foreach (var bot in BotList)
        {
            var hasRoom = loaded + CharacterManager.instance.AsyncLoadedCharacterCount < GameApp.instance.NetPlayerAsyncLoadCount;
            // A loaded bot, the player's own and his squad's pass without room, yet they add to
            // the count and leave less for those after them. FullyLoad comes last, so a bot that
            // is refused does not start to load.
            if ((bot.IsFullyLoaded || hasRoom || bot.IsPlayerOwnerObject() || bot.IsInPlayerSquad()) && bot.FullyLoad())
                loaded++;
            bot.UpdateBot();
        }
    }

    public void AsyncCreateAvatarBotObject(BotObject bot) => StartRoutine(CreateAvatar(bot));

    /// <summary>The server has forgotten in which zones the player's bots are.</summary>
    public void OnReconnectToServer()
    {
        foreach (var bot in GetPlayerOwnedBots())
        {
            if (bot.Zone.Exists())
                PacketFlow.Send_CS_BotRegion(bot.OwnerCharacterNumber, bot.ActorID, E_REGION_TYPE.ZONE, bot.Zone.CurZoneData.ID, E_REGION_ACTION.ENTER);
        }
    }

    protected override void WhenStarted()
    {
        if (GameApp.instance.m_netPlayerAsyncLoad)
            Every(BOT_UPDATE_TIME, BOT_UPDATE_TIME, UpdateBots);
        DisconnectHandler.instance.OnReconnect += OnReconnectToServer;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        if (DisconnectHandler.instance is var connection && connection.Exists())
            connection.OnReconnect -= OnReconnectToServer;
    }

    private static CharacterDataRecord? ClassOf(BotData row) => CharacterDataTable.instance.GetItemFromPool(row.AppearanceCharacterIndex);

    private static IEnumerator CreateAvatar(BotObject bot)
    {
        // The class is known here: CreateBaseCharacterObject gives no body to a row without one.
        var name = CharacterPaths.AvatarName(ClassOf(bot.BotData.Record)!.PrefabFileName, variant: 1);
        yield return CharacterManager.instance.CO_StockAvatar(name);
        // The bot can be destroyed during the wait, and the template can be missing, so both are
        // tested after it.
        if (!bot.Exists() || !CharacterManager.instance.AvatarPrefabStock.TryGetValue(name, out var template))
            yield break;

        var model = template.Copy(bot.BaseObject);
        var meshes = model.FindPath(CharacterPartsGameObjectInformation.SkinnedMeshName)!;
        (model.Name, model.LocalPosition, model.LocalRotation, model.LocalScale) = ("Model", Vector3.Zero, Quaternion.Identity, Vector3.One);
        model.Active = meshes.Active = true;
        bot.HitEffectAdapter = meshes.Get<RimEffectPropertyAdapter>();
        if (model.Get<EffectHelperGroup>() is var helpers && helpers.Exists())
            bot.m_effectHelperGroup = helpers;
        bot.UseAvatarLods(meshes);
        bot.Controllers.PostInit_AsyncBotController();
        bot.UpdateStateEffect();
    }

    private static void DestroyBody(BotObject? bot)
    {
        if (!bot.Exists())
            return;

        // A monster's body was made by LivingObjectAppearance and is handed to MonsterManager; a
        // character's is a plain copy and is destroyed directly.
        if (bot.BotData.Record.AppearanceType == BotData.AppearanceTypes.Monster)
            MonsterManager.instance.DestroyMonsterAppearance(bot.Owner);
        else
            bot.Owner.Destroy();
    }
}
