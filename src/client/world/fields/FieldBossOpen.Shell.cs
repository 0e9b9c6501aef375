public partial class FieldBossOpen
{
    public int FieldID { get; set; }

    public bool IsValidFieldBossIndex(int monsterIndex) => false;

    public void TryOpenBy(FieldBossActorInfo boss) { }

    public Zone? FindHostileFieldBossZone() => null;

    public DateTime CloseTime { get; set; }

    /// <summary>
    /// Both flags start as false and can be set only from within the class.
    /// </summary>
    public bool IsAlarm { get; private set; }
    public bool IsOpen { get; private set; }

    public bool HasAchievedRewardGrade => false;
}

public class FieldBossSupportInfo
{
    public DateTime m_supportAvaliableDate;
}
