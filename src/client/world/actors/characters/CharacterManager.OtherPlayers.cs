using System.Collections;
using System.Numerics;
using Engine;

// Other players: only a few of the near ones have a model, and all can be hidden together.
public sealed partial class CharacterManager
{
    [Flags]
    public enum NetPlayerHideTypes : uint
    {
        MovieScene = 2,
        Skill = 4,

        /// <summary>While it is set, the effects of their equipment are left as they are.</summary>
        OnlyHideSkinnedMesh = 8,
    }

    private readonly List<CharacterObject> m_useAsyncLoadCharacterList = [];

    /// <summary>The near ones that wait for their turn, and those whose load has begun.</summary>
    private readonly List<CharacterObject> m_needToAsyncLoadCharacterList = [], m_loadCharacterListByAsync = [];
    private Routine? m_asyncLoad;
    private bool m_sceneJoinComplete;

    /// <summary>Other players and user bots, in the order of their creation, but for those whom this client moves.</summary>
    public List<CharacterObject> NetPlayers { get; } = [];

    /// <summary>They are hidden while this is locked.</summary>
    public BehaveiorFlag<NetPlayerHideTypes> ShowNetPlayers { get; } = new();

    public bool IsAsyncLoading => m_asyncLoad is { IsRunning: true };
    public int AsyncLoadedCharacterCount => m_loadCharacterListByAsync.Count;

    /// <summary>The players of another realm who can be attacked: the nearest first, or the weakest, as the options say.</summary>
    public List<CharacterObject> Enemies
    {
        get
        {
            if (Player is var player && !player.Exists())
                return [];

            return
            [
                .. CharacterList
                    .Where(other => other.Exists() && other.IsOtherPlayer && other.Realm != player.Realm && !other.CompareAIState(AIStateTypes.Die) && other.LivingData.PkLock.IsUnlock)
                    .OrderBy(other => Configuration.TargetingDistance ? Vector3.Distance(other.Owner.Position, player.Owner.Position) : other.LivingData.HealthRatio),
            ];
        }
    }

    public static bool IsUseAsyncLoadCharacter(CharacterTypes characterType) =>
        characterType == CharacterTypes.NetPlayer && GameApp.instance.m_netPlayerAsyncLoad;

    public void LoadCharacterAsync(CharacterObject character)
    {
        character.OnCharacterLoadEnd.Remove(UnloadCharacterAsync);
        if (!character.m_enabledParts && !character.m_loadStart && !m_needToAsyncLoadCharacterList.Contains(character))
        {
            m_needToAsyncLoadCharacterList.Add(character);
            character.ShowArrival();
        }
        if (!IsAsyncLoading && m_needToAsyncLoadCharacterList.Count > 0)
            m_asyncLoad = StartRoutine(CO_LoadAsyncCharacterParts());
        character.LoadPetObject();
    }

    /// <summary>A load that is under way goes on, and is undone at its end: nobody nearer must wait for the place of one who has gone.</summary>
    public void UnloadCharacterAsync(CharacterObject character)
    {
        character.OnCharacterLoadEnd.Remove(UnloadCharacterAsync);
        if (character.m_enabledParts)
        {
            character.UnloadAnimation();
            character.ReturnCharacterParts();
            character.UnloadEquipEffects();
            m_loadCharacterListByAsync.Remove(character);
        }
        else if (character.m_loadStart)
        {
            character.OnCharacterLoadEnd.Add(UnloadCharacterAsync);
        }
        else
        {
            m_needToAsyncLoadCharacterList.Remove(character);
        }
        character.UnloadPetObject();
    }

    /// <summary>For a character whose looks changed during its load: loads it once more, unless it was unloaded since.</summary>
    public void OnCharacterAsyncLoadEnd(CharacterObject charObject)
    {
        // The next load has begun in the last frame of this one, and may have passed what has changed since.
        if (charObject.m_loadStart)
            return;

        charObject.OnCharacterLoadEnd.Remove(OnCharacterAsyncLoadEnd);
        if (!charObject.m_enabledParts)
            return;

        charObject.m_enabledParts = false;
        charObject.AsyncCreateCharacterObject();
        charObject.UpdatePetObject();
    }

    /// <summary>Shows the pets of all other characters, or takes them away.</summary>
    public void ShowPets(bool show)
    {
        foreach (var character in m_characterObjList)
        {
            if (!character.Exists() || character == Player)
                continue;

            if (show)
                character.LoadPetObject();
            else
                character.UnloadPetObject();
        }
    }

    /// <summary>Shows or hides the wings of the other players, as the options say now.</summary>
    public void UpdateWings()
    {
        foreach (var character in NetPlayers)
        {
            if (!character.Exists())
                continue;

            character.UpdateWingVisible();
            character.UpdateEquipEffect();
        }
    }

    private static bool IsNetPlayer(CharacterObject character) =>
        character.CharacterType is CharacterTypes.NetPlayer or CharacterTypes.UserBotNormal or CharacterTypes.UserBotElite;

    private static void ShowModel(CharacterObject character, bool show) => character.Appearance.CharacterData.PartGameObjectInfo?.ShowBody(show);

    private bool HasRoomForModel => AsyncLoadedCharacterCount < GameApp.instance.NetPlayerAsyncLoadCount || SceneManager.instance.IsArenaScene();

    private IEnumerator CO_LoadAsyncCharacterParts()
    {
        while (m_needToAsyncLoadCharacterList.Count > 0)
        {
            if (!m_sceneJoinComplete || !HasRoomForModel)
            {
                yield return null;
                continue;
            }

            var character = m_needToAsyncLoadCharacterList[0];
            m_needToAsyncLoadCharacterList.RemoveAt(0);
            if (!character.Exists())
                continue;

            m_loadCharacterListByAsync.Add(character);
            character.AsyncCreateCharacterObject();
        }
    }

    private void OnAddNetPlayer(CharacterObject character)
    {
        if (!IsNetPlayer(character))
            return;

        character.Controllers.EffectController.Show(ShowNetPlayers.IsUnlock);
        NetPlayers.Add(character);
    }

    private void OnDeleteNetPlayer(CharacterObject character)
    {
        if (!IsNetPlayer(character))
            return;

        ShowModel(character, ShowNetPlayers.IsUnlock);
        character.Controllers.EffectController.Show(ShowNetPlayers.IsUnlock);
        character.UnloadEquipEffects();
        NetPlayers.Remove(character);
    }

    private void UpdateNetPlayerMeshVisible(bool hidden, uint reasons)
    {
        foreach (var character in NetPlayers)
        {
            if (!character.Exists())
                continue;

            ShowModel(character, !hidden);
            if ((reasons & (uint)NetPlayerHideTypes.OnlyHideSkinnedMesh) == 0)
                character.Controllers.EffectController.Show(!hidden);
        }
    }

    private void ForgetOtherPlayers()
    {
        m_useAsyncLoadCharacterList.Clear();
        m_needToAsyncLoadCharacterList.Clear();
        m_loadCharacterListByAsync.Clear();
        NetPlayers.Clear();
    }
}
