/*
 * Builds character objects from their data, enters them in the scene and takes them out again.
 * CreateCharacter has CreateCharacterGameObject copy the template and fill in the appearance, then
 * sets up the components by type: some previews are handled on the spot, the rest pass through
 * EnterScene into the manager's lists. Types that load asynchronously start with a hidden mesh,
 * and CharacterViewAgent asks for their model when they come near. DestroyCharacter takes out one
 * character; ClearCharacterList empties the scene, the stocked avatar templates and the parts
 * pool.
 */
using System.Numerics;
using Engine;

// Making and removing character objects.
public sealed partial class CharacterManager
{
    private const string TemplateFolder = "Character/Prefab/", ViewAgentTemplate = "GameObject/Prefab/ViewAgent";
    private const float GroundReach = 10;

    /// <summary>Up there the sphere meets nobody.</summary>
    private static readonly Vector3 OutOfReach = new(0, 500, 0);

    /// <summary>
    /// Hangs below the parent it was last given and goes when that is destroyed, so test it with
    /// Exists before use.
    /// </summary>
    public ViewAgent? ViewAgent { get; private set; }
    public CharacterViewAgent? CharacterViewAgent { get; private set; }

    /// <summary>Builds a character; the player's becomes <see cref="Player"/>. Missing without data or template.</summary>
    public CharacterObject? CreateCharacter(CharacterObjectData? data, CharacterTypes type, bool highQualityModel, bool loadPartyObj)
    {
        // These types get the high quality model whatever the caller asks.
        highQualityModel |= type == CharacterTypes.ArenaEnemyBot || IsShownOnly(type);
        if (CreateCharacterGameObject(data, type, highQualityModel) is var item && !item.Exists())
            return null;

        var character = item.Get<CharacterObject>()!;
        switch (type)
        {
            case CharacterTypes.Preview or CharacterTypes.FieldPreview:
                character.InitComponent_Preview(allowLobbyAnimation: type == CharacterTypes.Preview);
                character.UpdateEquipEffect();
                break;
            case CharacterTypes.SkillAnimationView or CharacterTypes.AwakenSkillAnimationView:
                PreviewPlayer = character;
                item.Tag = GameObjectTag.Player;
                character.InitComponent_SkillanimationView(isAwakenPreview: type == CharacterTypes.AwakenSkillAnimationView);
                character.UpdateEquipEffect();
                break;
            default:
                EnterScene(character);
                break;
        }

        // Listeners hear of the character before its pet and awakened form are loaded.
        OnCharacterCreated.DoEach(character);
        LoadCompanions(character, highQualityModel);
        return character;
    }

    /// <summary>The object with its appearance. Another player's model waits until he is near.</summary>
    public SceneObject? CreateCharacterGameObject(CharacterObjectData? data, CharacterTypes type, bool useHighQualityModel)
    {
        if (data is null)
            return null;

        var path = TemplateFolder + data.PrefabFileName;
        if (GameResourceManager.instance.Load<SceneObject>(path) is var template && !template.Exists())
        {
            Debug.LogError($"no template for characters of the class {data.ID}, named '{data.PrefabFileName}'");
            return null;
        }

        // A field preview hangs under the UI's object; the others get no parent.
        var item = template.Copy(type == CharacterTypes.FieldPreview ? UIManager.instance.Owner : null);
        item.Name = data.PrefabFileName;
        var character = item.Add<CharacterObject>();
        character.CharacterType = type;
        character.InitData(data, updateChangeLevel: false);
        character.SetGameObjectCapsuleColliderValue(template);

        // All of this has to be in place before CreateCharacterBase and UpdateCharacterParts make
        // the model. The base path ends in a slash: a prefab named A gives Character/Prefab/A/.
        var looks = character.Appearance.CharacterData;
        looks.BasePrefabPath = path + "/";
        looks.PartGameObjectInfo = new(character);
        looks.PartNameInfo.UpdateData(data);
        looks.Equipments = data.Preset.Equipments;
        // Ends here with the mesh hidden; LoadCharacterAsync is called once CharacterViewAgent
        // touches the character.
        if (IsUseAsyncLoadCharacter(type))
        {
            looks.PartGameObjectInfo.SetVisibleSkinnedMeshObject(false);
            return item;
        }

        character.CreateCharacterBase(type);
        character.UpdateCharacterParts(useHighQualityModel, isCreate: true);
        return item;
    }

    /// <summary>Takes a character out of the scene. The server may bring it back in the same frame, so its id is free at once.</summary>
    public void DestroyCharacter(SceneObject item, bool destroyParts)
    {
        if (item.Get<CharacterObject>() is var character && character.Exists())
        {
            // Parts that are to be kept must leave the object before Destroy takes it with all
            // that hangs below.
            if (!destroyParts)
                character.ReturnCharacterParts();
            if (!IsShownOnly(character.CharacterType))
                Unregister(character);
            character.UnloadPetObject();
            OnCharacterRemoved.DoEach(character);
            // Removed while it still has its id. The reset comes after the event too, so listeners
            // of OnCharacterRemoved are called before it.
            character.RemoveFromActorManager();
            character.ResetActorID();
        }
        item.Destroy();
    }

    /// <summary>Destroys the characters of the scene; the account's data stay.</summary>
    public void ClearCharacterList()
    {
        GetSelectedCharacterObjectData()?.StatusModify.ClearValues();
        // Player is kept only when there is a current scene and it is a lobby. Without a scene
        // manager or a scene he is dropped as well.
        if (SceneManager.instance is var scenes && (!scenes.Exists() || scenes.CurrentScene is not { } next || !scenes.IsLobbyScene(next)))
            Player = null;

        foreach (var character in m_characterObjList)
        {
            // An entry may already have been destroyed. The list is emptied after the loop, as
            // removing entries while walking it would throw.
            if (!character.Exists())
                continue;

            character.Owner.Destroy();
            character.Clear();
        }
        m_characterObjList.Clear();
        ForgetOtherPlayers();

        // The templates are objects of their own, so emptying the dictionary alone would leave
        // them standing. A bot still waiting for one then finds no entry and gets no model.
        foreach (var template in AvatarPrefabStock.Values)
        {
            if (template.Exists())
                template.Destroy();
        }
        AvatarPrefabStock.Clear();
        PartsPool.Clear();
    }

    /// <summary>
    /// Puts the spheres at the centre of a new parent. The radius goes to the character sphere
    /// alone; ViewAgent keeps its own.
    /// </summary>
    public void ViewAgentChangeParent(SceneObject parent, float colRadius)
    {
        if (!ViewAgent.Exists())
            return;

        ViewAgent.Owner.SetParent(parent);
        (ViewAgent.Owner.LocalPosition, ViewAgent.Owner.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        CharacterViewAgent!.Radius = colRadius;
    }

    /// <summary>
    /// Moves the centre and leaves the trigger on. Disabled with a radius of 50, the sphere spans
    /// local heights of 450 to 550; enabling brings it back with the same radius.
    /// </summary>
    public void CharacterViewAgentEnable(bool enable)
    {
        if (CharacterViewAgent.Exists())
            CharacterViewAgent.Center = enable ? Vector3.Zero : OutOfReach;
    }

    /// <summary>
    /// CreateCharacter forces the high quality model for these types, and DestroyCharacter does not
    /// unregister them. FieldPreview is not among them.
    /// </summary>
    private static bool IsShownOnly(CharacterTypes type) =>
        type is CharacterTypes.Preview or CharacterTypes.SkillPreview or CharacterTypes.SkillAnimationView or CharacterTypes.AwakenSkillAnimationView;

    private static void LoadCompanions(CharacterObject character, bool highQualityModel)
    {
        var type = character.CharacterType;
        if (type is CharacterTypes.Player or CharacterTypes.NetPlayer)
            character.LoadPetObject();

        // The player's awakened form is loaded ahead, another player's only if he is transformed
        // already. A field preview uses the call that is not asynchronous.
        if (type == CharacterTypes.Player || (type == CharacterTypes.NetPlayer && UtilCode.IsAwakenTransformation(character)))
            character.AsyncCreateAwakenTransformObject(highQualityModel);
        else if (type == CharacterTypes.FieldPreview)
            character.CreateAwakenTransformObject(highQualityModel);
    }

    private void EnterScene(CharacterObject character)
    {
        var type = character.CharacterType;
        if (type == CharacterTypes.Player)
        {
            SetPlayer(character);
            AddViewAgent(character.Owner);
        }

        // Async types get their components now and are listed for a later model; the equipment
        // effects are updated here only for the others.
        if (IsUseAsyncLoadCharacter(type))
        {
            character.InitComponent_AsyncCharacter(type);
            m_useAsyncLoadCharacterList.Add(character);
        }
        else
        {
            character.InitComponent_Player(type);
            character.UpdateEquipEffect();
        }

        // Nobody is touched before the host has let the player in.
        if (!SceneManager.instance.IsLobbyScene())
            SetColliderEnable(character, false);
        m_characterObjList.Add(character);
        // If no ground is found within GroundReach, the character stays where it is.
        if (UtilCode.Object3D.SamplePosition(character.Owner.Position, out var ground, GroundReach))
            character.Owner.Position = ground;
    }

    private void AddViewAgent(SceneObject player)
    {
        // Without the template the player still enters the scene, only without new spheres.
        if (GameResourceManager.instance.Load<SceneObject>(ViewAgentTemplate) is var template && !template.Exists())
        {
            Debug.LogError($"no template '{ViewAgentTemplate}'");
            return;
        }

        var agent = template.Copy(player);
        (ViewAgent, CharacterViewAgent) = (agent.Get<ViewAgent>(), agent.GetBelow<CharacterViewAgent>());
    }

    private void Unregister(CharacterObject character)
    {
        character.Clear();
        // Player is let go only if it is this very character. Removing from a list that does not
        // hold it changes nothing, so the lists need no test by type.
        if (Player == character)
            Player = null;
        m_characterObjList.Remove(character);
        m_useAsyncLoadCharacterList.Remove(character);
        m_needToAsyncLoadCharacterList.Remove(character);
        m_loadCharacterListByAsync.Remove(character);
    }
}
