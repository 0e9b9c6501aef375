using Engine;
using SceneType = SceneData.SceneType;

// The pet that follows a character.
public sealed partial class CharacterObject
{
    private bool m_petLoading;

    /// <summary>False once the pet was sent away, so that one that is still loading is not shown.</summary>
    private bool m_petWanted;

    public PetObject? PetObject { get; private set; }

    private static bool ScenePermitsPets => SceneManager.instance.GetSceneType() is not (SceneType.ArenaColosseum or SceneType.BattleField
        or SceneType.ArenaPvp or SceneType.SiegeWar or SceneType.SiegeVisitField or SceneType.SiegeSkirmish);

    public PetObjectData? GetPetObjectData() => PetObject.Exists() ? PetObject.LivingData as PetObjectData : null;

    public void UpdatePetObject() => LoadPetObject();

    /// <summary>Shows the equipped pet, where the scene and the options allow it.</summary>
    public void LoadPetObject()
    {
        var isOwn = CharacterType == CharacterTypes.Player;
        if (!ScenePermitsPets || !(isOwn || (CharacterType == CharacterTypes.NetPlayer && Configuration.ViewOtherUserPet)))
            return;
        if (isOwn && !CharacterData.Equipments.Pets.IsVisible)
        {
            UnloadPetObject();
            return;
        }

        if (!m_petLoading && PetToShow() is { } pet)
        {
            m_petLoading = m_petWanted = true;
            PetManager.instance.CreatePetAsync(pet, this, LOAD_PRIORITY.IMMEDIATELY, OnPetCreated);
        }
        else
        {
            m_petWanted = true;
        }
    }

    /// <summary>For the lobby and the creation screens: at once, and the pet stays where it is put.</summary>
    public void LoadPreviewPetObject()
    {
        if (PetToShow() is not { } pet)
            return;

        PetObject = PetManager.instance.CreatePet(pet, this);
        m_petLoading = false;
        if (!PetObject.Exists())
            return;

        PetObject.ChangeScale(false);
        PetObject.ChaseEnabled = false;
    }

    public void UnloadPetObject()
    {
        m_petWanted = false;
        if (PetObject.Exists())
            PetManager.instance.RemvoePet(PetObject);
        PetObject = null;
    }

    /// <summary>The row of the equipped pet, unless that is shown already. Another one that is shown is sent away.</summary>
    private ItemDataBlock.Handle? PetToShow()
    {
        if (CharacterData.Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01)?.itemData is not { } row || GetPetObjectData()?.ID == row.Index)
            return null;

        UnloadPetObject();
        return row;
    }

    private void OnPetCreated(PetObject? pet)
    {
        m_petLoading = false;
        if (!pet.Exists())
            return;
        if (!this.Exists() || !m_petWanted)
        {
            PetManager.instance.RemvoePet(pet);
            return;
        }

        PetObject = pet;
        pet.ChangeScale(false);

        // It may have been exchanged while it was loading.
        LoadPetObject();
    }
}
