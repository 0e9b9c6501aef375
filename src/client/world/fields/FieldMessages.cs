/// <summary>The state of the mode that is played on the map.</summary>
public sealed partial class SC_FieldInfo() : Packet(CSID.SC_FieldInfo)
{
    public FIELD_STATE state;
    public int stateRemainSec;
}

/// <summary>
/// Declares no fields of its own, so its packet id is all that it tells.
/// </summary>
public sealed class CS_FieldPoint() : Packet(CSID.CS_FieldPoint);

public sealed partial class SC_FieldPoint() : Packet(CSID.SC_FieldPoint)
{
    public uint mapIndex;
    public int fieldPoint;
    public int obtainPoint;
}

public sealed partial class CS_CharacterRegion() : Packet(CSID.CS_CharacterRegion)
{
    public long charNo;
    public E_REGION_TYPE regionType;

    /// <summary>The scene id × 10000 plus the id of the area or zone.</summary>
    public uint regionIndex;
    public E_REGION_ACTION regionAction;
}

public sealed partial class SC_CharacterRegion() : Packet(CSID.SC_CharacterRegion)
{
    public long charNo;
    public E_REGION_TYPE regionType;
    public uint regionIndex;
    public E_REGION_ACTION regionAction;
}

public sealed partial class SC_WaveCleared() : Packet(CSID.SC_WaveCleared)
{
    public int clearedWave;

    /// <summary>Milliseconds until the next wave.</summary>
    public int countdown;
    public uint waveIndex;
}

public sealed partial class SC_WaveStartingAlarm() : Packet(CSID.SC_WaveStartingAlarm)
{
    public uint waveIndex;
    /// <summary>
    /// In seconds, whereas the countdown of SC_WaveCleared is in milliseconds.
    /// </summary>
    public uint remainNextWaveStartSec;
}

public sealed partial class SC_RandomSpawnNotice() : Packet(CSID.SC_RandomSpawnNotice)
{
    public int randomSpawnRuleIndex;
    public int spawnEpochTime;
}

public sealed partial class SC_RandomSpawnAmount() : Packet(CSID.SC_RandomSpawnAmount)
{
    public int randomSpawnRuleIndex;
    public int spawnMobIndex;
    public int amountTotal;
}

/// <summary>Who holds the areas of the map, and whether players may fight there.</summary>
public sealed class SC_AreaStates() : Packet(CSID.SC_AreaStates)
{
    /// <summary>
    /// The limit itself is allowed: 50 states pass, while 51 or -1 throw.
    /// </summary>
    public const int MaxNumOfStates = 50;

    /// <summary>
    /// Goes ahead of the records and says how many there are, so whoever fills the packet must keep
    /// it in step with states.
    /// </summary>
    public int numOfStates;
    public AreaState[] states = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref numOfStates);
        // Checked before the records are touched, so that a bad count throws here and is not used
        // as the length of the array.
        if (numOfStates is < 0 or > MaxNumOfStates)
            throw new InvalidDataException($"A map cannot have {numOfStates} area states.");
        se.SerializeRecords(ref states, numOfStates);
    }

    /// <summary>
    /// The order of the calls in Serialize is the layout of the record: index, realm, then state.
    /// Changing it on one side alone would garble each record after the first difference.
    /// </summary>
    public struct AreaState : ISerializer<AreaState>
    {
        public int index;
        public E_REALM realm;
        public E_REGION_STATE state;

        public void Serialize(Serializer se)
        {
            se.Serialize(ref index);

            // The only place where a realm takes four bytes.
            var wideRealm = (int)realm;
            // Passed by reference through a local, since the enum field cannot be handed over as
            // an int. The value is copied in before the call and back after it, so the same code
            // serves for writing and for reading.
            se.Serialize(ref wideRealm);
            realm = (E_REALM)wideRealm;
            PackHelper.Serialize(se, ref state);
        }
    }
}
