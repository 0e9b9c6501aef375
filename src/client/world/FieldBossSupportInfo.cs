/// <summary>From when on the player may call for help against a field boss again.</summary>
public class FieldBossSupportInfo
{
    public DateTime m_supportAvaliableDate;
}
