/// <summary>A move of a character to another server that waits to be made. It begins with the ticket's use and ends on every way out.</summary>
public sealed class ServerMovementInfomation
{
    /// <summary>The serial of the ticket.</summary>
    public int m_ServerMovementItemSerialNumber { get; set; }
    public int m_MovementServerDomainID { get; private set; }
    public long m_CharacterNumber { get; private set; }
    public int m_CurrentServerDomainID { get; private set; }

    public bool IsServerMovementState =>
        m_ServerMovementItemSerialNumber >= 1 && m_CharacterNumber >= 1 && m_CurrentServerDomainID > DomainManager.DOMAIN_ID_NULL;

    public void SetServerMovementInfo(long characterNumber, int currentDomain) =>
        (m_CharacterNumber, m_CurrentServerDomainID) = (characterNumber, currentDomain);

    public void SetSetverMovementDomainID(int domain) => m_MovementServerDomainID = domain;

    public void Clear() =>
        (m_ServerMovementItemSerialNumber, m_MovementServerDomainID, m_CharacterNumber, m_CurrentServerDomainID) = (0, 0, 0, 0);
}
