using Engine;

/// <summary>
/// Keeps the characters of the account as data, and those that stand in the scene. The data outlive a scene, the others
/// go with it.
/// </summary>
public partial class CharacterManager : SingletonBehaviour<CharacterManager>
{
    private const string TemplateFolder = "Character/Prefab/";

    private readonly List<CharacterObject> m_characterObjList = [];

    /// <summary>The character that the player steers; missing outside the fields.</summary>
    public CharacterObject? Player { get; private set; }

    public XAction<CharacterObject> OnCharacterCreated { get; } = new();
    public XAction<CharacterObject> OnCharacterRemoved { get; } = new();

    public void SetPlayer(CharacterObject? player)
    {
        Player = player;
        if (player.Exists())
            player.Owner.Tag = GameObjectTag.Player;
    }

    /// <summary>Puts a character together; that of the player becomes <see cref="Player"/>. Missing without data or template.</summary>
    public CharacterObject? CreateCharacter(CharacterObjectData? data, CharacterTypes type, bool highQualityModel, bool loadPartyObj)
    {
        var item = CreateCharacterGameObject(data, type);
        if (!item.Exists())
            return null;

        var character = item.Get<CharacterObject>()!;
        character.Controllers = new(character);
        if (IsShownOnly(type))
        {
            character.Controllers.Init_Preview();
            OnCharacterCreated.DoEach(character);
            return character;
        }

        if (type == CharacterTypes.Player)
        {
            SetPlayer(character);
            AddViewAgent(item);
        }
        character.Controllers.Init_PlayerController(type);
        m_characterObjList.Add(character);
        // Nobody is touched before the host has let the player in.
        if (item.Get<Collider>() is var collider && collider.Exists() && !SceneManager.instance.IsLobbyScene())
            collider.Enabled = false;
        OnCharacterCreated.DoEach(character);
        return character;
    }

    /// <summary>Takes a character out of the scene. The server may bring it back in the same frame, so its number is free at once.</summary>
    public void DestroyCharacter(SceneObject item, bool destroyParts)
    {
        if (item.Get<CharacterObject>() is var character && character.Exists())
        {
            if (!IsShownOnly(character.CharacterType))
            {
                character.Clear();
                if (Player == character)
                    Player = null;
                m_characterObjList.Remove(character);
            }
            character.RemoveFromActorManager();
            character.ResetActorID();
            OnCharacterRemoved.DoEach(character);
        }
        item.Destroy();
    }

    /// <summary>Destroys the characters of the scene; the account's data stay.</summary>
    public void ClearCharacterList()
    {
        Player = null;
        foreach (var character in m_characterObjList)
        {
            if (!character.Exists())
                continue;

            character.Owner.Destroy();
            character.Clear();
        }
        m_characterObjList.Clear();
    }

    public CharacterObject? GetCharacterObject(long characterNumber) => Find(character => character.CharacterData.CharacterNumber == characterNumber);

    public CharacterObject? GetCharacterObjectByActorID(uint actorID) => Find(character => character.ActorID == actorID);

    public CharacterObject? FindCharacter(string nickName) => Find(character => character.Name == nickName);

    public void SetCharacterColliderEnable(bool enable)
    {
        foreach (var character in m_characterObjList)
        {
            if (character.Exists() && character.Owner.Get<Collider>() is var collider && collider.Exists())
                collider.Enabled = enable;
        }
    }

    private static bool IsShownOnly(CharacterTypes type) => type is CharacterTypes.Preview or CharacterTypes.FieldPreview
        or CharacterTypes.SkillPreview or CharacterTypes.SkillAnimationView or CharacterTypes.AwakenSkillAnimationView;

    private static SceneObject? CreateCharacterGameObject(CharacterObjectData? data, CharacterTypes type)
    {
        if (data is null)
            return null;
        var template = GameResourceManager.instance.Load<SceneObject>(TemplateFolder + data.PrefabFileName);
        if (!template.Exists())
        {
            Debug.LogError($"no template for characters of the class {data.ID}, named '{data.PrefabFileName}'");
            return null;
        }

        var item = template.Copy();
        item.Name = data.PrefabFileName;
        var character = item.Add<CharacterObject>();
        character.CharacterType = type;
        character.InitData(data, updateChangeLevel: false);
        return item;
    }

    private CharacterObject? Find(Predicate<CharacterObject> matches) => m_characterObjList.Find(character => character.Exists() && matches(character));

    /// <summary>Models of this kind of character come later than the character itself.</summary>
    public static bool IsUseAsyncLoadCharacter(CharacterTypes characterType) => characterType == CharacterTypes.NetPlayer;

    /// <summary>Loads the pets of all others here, or takes them away.</summary>
    public void ShowPets(bool show) { }
}
