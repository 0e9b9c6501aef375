/*
 * Tracks which area a character is in and which ground material is under it. Area changes come in
 * through OnAreaChanged, which works out the camp state and, for the player, tells the server and
 * the listeners. Trigger contacts add and remove materials, and each such change ends in one check
 * that raises the event only if the resulting material differs.
 */
using Engine;

// The area that a character is in, and the ground that it stands on.
public sealed partial class CharacterObject : ITriggerListener
{
    /// <summary>
    /// The value before the first area is known. ReportBorder sends nothing for it.
    /// </summary>
    private const int NoArea = -1;

    private FieldMaterial.MaterialTypes m_currentFieldMaterial = FieldMaterial.MaterialTypes.None;

    public int AreaID { get; private set; } = NoArea;

    /// <summary>The area is a camp of the character's own realm.</summary>
    public bool IsInCamp { get; set; }

    /// <summary>Raised for the player only.</summary>
    public XAction<CharacterObject, Area?> OnAreaChangedEvent { get; } = new();

    /// <summary>
    /// AreaID and IsInCamp are set before anybody is told, so listeners read the new state. For
    /// other characters only these two and the battle state change.
    /// </summary>
    public void OnAreaChanged(int newAreaID)
    {
        var old = AreaID;
        AreaID = newAreaID;
        var area = AreaManager.instance.GetArea(newAreaID);
        IsInCamp = AreaManager.instance.IsCamp(area, Realm);

        // Until the server's position is in place, a change is recorded but neither reported nor
        // announced.
        if (IsPlayer() && Controllers.BController.ServerPositionInitialized)
        {
            // Leaving is sent before entering. Going from area 7 to 9 sends EXIT 7 and ENTER 9;
            // coming from no area sends only the ENTER.
            ReportBorder(old, E_REGION_ACTION.EXIT);
            ReportBorder(newAreaID, E_REGION_ACTION.ENTER);
            OnAreaChangedEvent.Do(this, area);
            Controllers.BController.OnAreaChanged(area);
            if (IsInCamp)
                UserDataStorage.BattleInfo.ResetRevivePenalty();
        }
        Controllers.BattleStateController.RefreshBattleState(false);
    }

    public void WhenEntered(Collider other)
    {
        // Colliders with no registered material are ordinary triggers here and change nothing.
        if (!FieldMaterialManager.instance.GetByInstanceId(other.Owner.Id, out var material))
            return;

        m_fieldMaterialType.Add(material);
        InvokeIfFieldMaterialChanged();
    }

    public void WhenLeft(Collider other)
    {
        // Remove comes second in the test, so the check runs only if the material was really taken
        // out.
        if (FieldMaterialManager.instance.GetByInstanceId(other.Owner.Id, out var material) && m_fieldMaterialType.Remove(material))
            InvokeIfFieldMaterialChanged();
    }

    public void InitializeFieldMaterial()
    {
        DefaultFieldMaterialType = FieldMaterialManager.instance.Default;
        InvokeIfFieldMaterialChanged();
    }

    public void ForgetFieldMaterials()
    {
        m_fieldMaterialType.Clear();
        InvokeIfFieldMaterialChanged();
    }

    private void InvokeIfFieldMaterialChanged()
    {
        if (FieldMaterialType == m_currentFieldMaterial)
            return;

        // Stored before the listeners are called, so that a listener that leads back here with the
        // same material ends at the test above.
        m_currentFieldMaterial = FieldMaterialType;
        OnFieldMaterialChanged.DoEach(m_currentFieldMaterial);
    }

    /// <summary>The player's bots cross with him.</summary>
    public void ReportBorder(int areaID, E_REGION_ACTION action)
    {
        if (areaID == NoArea)
            return;

        var number = CharacterData.CharacterNumber;
        PacketFlow.Send_CS_CharacterRegion(number, E_REGION_TYPE.AREA, areaID, action);
        foreach (var bot in BotManager.instance.BotList)
        {
            if (bot.OwnerCharacterNumber == number)
                PacketFlow.Send_CS_BotRegion(number, bot.ActorID, E_REGION_TYPE.AREA, areaID, action);
        }
    }
}
