/*
 * Keeps the list of character objects in the scene and answers searches in it by number, actor,
 * name or level. Destroyed objects may still be in the list, so every walk through it here tests
 * Exists first. It also connects events: WhenCreated ties server packets and changes of gear,
 * skills and data to the attack and defense display, and lets the manager follow its own created
 * and removed events. WhenStarted adds the hooks on the UI and scene managers, and WhenDestroyed
 * takes the packet handlers off again.
 */
using Engine;

/// <summary>
/// Keeps the characters of the account as data, and those that stand in the scene as objects. The data outlive a scene; the
/// objects go with it.
/// </summary>
public sealed partial class CharacterManager : SingletonBehaviour<CharacterManager>
{
    /// <summary>
    /// Searches return the first match, so the order of this list decides between equals.
    /// </summary>
    private readonly List<CharacterObject> m_characterObjList = [];

    /// <summary>The character that the player steers; missing outside the fields.</summary>
    public CharacterObject? Player { get; private set; }
    /// <summary>
    /// This is the list itself and no copy. Adding or removing a character while walking through it
    /// makes the loop throw, and entries need an Exists test.
    /// </summary>
    public List<CharacterObject> CharacterList => m_characterObjList;

    /// <summary>The character of the last skill demonstration.</summary>
    public CharacterObject? PreviewPlayer { get; private set; }

    /// <summary>The templates of simplified avatars, by name.</summary>
    public Dictionary<string, SceneObject> AvatarPrefabStock { get; } = [];

    /// <summary>
    /// The manager listens to this and to the removal event itself, which is how NetPlayers stays
    /// in step with the scene.
    /// </summary>
    public XAction<CharacterObject> OnCharacterCreated { get; } = new();
    public XAction<CharacterObject> OnCharacterRemoved { get; } = new();
    public XAction<CharacterObjectData> OnCharacterSetItemChanged { get; } = new();
    public XAction OnWingCollectionChanged { get; } = new();

    /// <summary>
    /// Null is allowed and leaves the manager without a player. The tag is set only on one that
    /// exists, since it belongs to the owner object.
    /// </summary>
    public void SetPlayer(CharacterObject? player)
    {
        Player = player;
        if (player.Exists())
            player.Owner.Tag = GameObjectTag.Player;
    }

    /// <summary>
    /// False while there is no player, whatever the number.
    /// </summary>
    public bool IsPlayerNumber(long characterNumber) => Player.Exists() && Player.CharacterData.CharacterNumber == characterNumber;

    public CharacterObject? GetCharacterObject(long characterNumber) =>
        Find(characterNumber, static (character, number) => character.CharacterData.CharacterNumber == number);

    public CharacterObject? GetCharacterObjectByActorID(uint actorID) => Find(actorID, static (character, id) => character.ActorID == id);

    /// <summary>
    /// The name must match exactly, including upper and lower case.
    /// </summary>
    public CharacterObject? FindCharacter(string nickName) => Find(nickName, static (character, name) => character.Name == name);

    /// <summary>Of equals, the one that came first.</summary>
    public CharacterObject? GetHighestLevelCharacter() =>
        m_characterObjList.Where(static character => character.Exists()).MaxBy(static character => character.CharacterData.Level);

    /// <summary>
    /// Touches only those who are in the list now; a character that is added later is not affected
    /// by an earlier call.
    /// </summary>
    public void SetCharacterColliderEnable(bool enable)
    {
        foreach (var character in m_characterObjList)
        {
            if (character.Exists())
                SetColliderEnable(character, enable);
        }
    }

    /// <summary>
    /// The server names the character by number, and it may have no object in the scene; then there
    /// is no controller to tell and the call does nothing.
    /// </summary>
    public void OnCooltimeChanged(long characterNumber)
    {
        if (GetCharacterObject(characterNumber) is var character && character.Exists())
            character.Controllers.ActiveSkillController.OnCooldownChange();
    }

    /// <summary>Has the character's actor, if there is one, take its skills anew from what it wears.</summary>
    public void UpdateControllerData(long characterNumber, bool forceUpdateCooltime)
    {
        if (GetCharacterObject(characterNumber) is var character && character.Exists())
            character.Controllers.BController.UpdateData(forceUpdateCooltime);
    }

    public void Notify_OnCharacterSetItemChanged(CharacterObjectData data) => OnCharacterSetItemChanged.DoEach(data);

    public void Notify_OnWingCollectionChanged() => OnWingCollectionChanged.DoEach();

    protected override void WhenCreated()
    {
        PacketFlow.OnStatusChanged += OnStatusChanged;
        PacketFlow.OnCooltimeChanged += OnCooltimeChanged;
        OnChanged_CharacterSkillPreset.Add(_ => ShowStatusGrowth());
        CharacterObjectDataList.AddListenerDelegate((_, _) => ShowStatusGrowth(), getValue: false);
        OnCharacterSetItemChanged.Add(_ => ShowStatusGrowth());

        // The first two handlers keep NetPlayers filled, and the third shows or hides those in it
        // when the lock changes. Somebody who is created during a lock gets the current state for
        // his effects in OnAddNetPlayer.
        OnCharacterCreated.Add(OnAddNetPlayer);
        OnCharacterRemoved.Add(OnDeleteNetPlayer);
        ShowNetPlayers.OnLockEvent += UpdateNetPlayerMeshVisible;
        CreatePartsPool();
    }

    protected override void WhenStarted()
    {
        if (UIManager.instance.Exists())
            UIManager.instance.PageController.OnUIPageChaged.Add(OnUIPageChaged);
        if (SceneManager.instance is var scenes && !scenes.Exists())
            return;

        // CO_LoadAsyncCharacterParts waits while m_sceneJoinComplete is false, so no model of
        // another player starts loading between the start of a scene load and the completed join.
        scenes.OnSceneLoadStart.Add(_ => m_sceneJoinComplete = m_IsItemBuffNotify = false);
        scenes.OnSceneJoinComplete.Add(() => m_sceneJoinComplete = true);
    }

    protected override void WhenDestroyed()
    {
        // PacketFlow's events do not belong to this object. Left in place, the cooldown handler
        // would keep the destroyed manager referenced and go on calling it.
        PacketFlow.OnStatusChanged -= OnStatusChanged;
        PacketFlow.OnCooltimeChanged -= OnCooltimeChanged;
    }

    private static void OnStatusChanged(long characterNumber) => ShowStatusGrowth();

    private static void ShowStatusGrowth() => UI_StatusGrowth.ShowTotalAttackDefenseChange(true);

    private static void SetColliderEnable(CharacterObject character, bool enable)
    {
        if (character.Owner.Get<CapsuleCollider>() is var collider && collider.Exists())
            collider.Enabled = enable;
    }

    /// <summary>
    /// The key is passed along to matches so that the callers' lambdas can be static and need no
    /// closure for each search. Returns null when nobody fits.
    /// </summary>
    private CharacterObject? Find<TKey>(TKey key, Func<CharacterObject, TKey, bool> matches)
    {
        foreach (var character in m_characterObjList)
        {
            if (character.Exists() && matches(character, key))
                return character;
        }
        return null;
    }
}
