using Engine;

/// <summary>
/// Says when a character enters the world and when it leaves it, for all who keep something for as long as it plays. It
/// is in the world once the first field after its selection has loaded.
/// </summary>
public sealed class PlayerLoginLogoutManager : Singleton<PlayerLoginLogoutManager>
{
    private CharacterObjectData? m_PlayerCharacterObjectData;
    private bool m_LoggedIn;

    public event Action<CharacterObjectData>? OnPlayerLogin;
    public event Action<CharacterObjectData>? OnPlayerLogout;

    /// <summary>The character in the world; null while there is none.</summary>
    public CharacterObjectData? LoginPlayerCharacterObjectData => m_LoggedIn ? m_PlayerCharacterObjectData : null;

    public void Initialize()
    {
        CharacterManager.instance.SelectedCharacterNumber.AddListenerDelegate(OnUpdateCharacterSelectInfo, getValue: false);
        m_PlayerCharacterObjectData = null;
        m_LoggedIn = false;
    }

    public void Clear()
    {
        if (CharacterManager.instance.Exists())
            CharacterManager.instance.SelectedCharacterNumber.RemoveListenerDelegate(OnUpdateCharacterSelectInfo);
        Logout();
    }

    public void OnOutToSelectCharacterPage()
    {
        Logout();
        m_PlayerCharacterObjectData = null;
    }

    private void OnUpdateCharacterSelectInfo(long characterNumber, ParameterType parameter)
    {
        if (m_PlayerCharacterObjectData is not null && m_PlayerCharacterObjectData.CharacterNumber != characterNumber)
            Logout();

        m_PlayerCharacterObjectData = CharacterManager.instance.GetSelectedCharacterObjectData();
        if (!ClientLoading.On_SC_HostLoadingComplete.Contains(OnHostLoadingComplete))
            ClientLoading.On_SC_HostLoadingComplete.Add(OnHostLoadingComplete);
    }

    private void OnHostLoadingComplete(E_RESULT result) => Login();

    private void Login()
    {
        if (m_LoggedIn || m_PlayerCharacterObjectData is null)
            return;

        m_LoggedIn = true;
        OnPlayerLogin.RaiseEach(m_PlayerCharacterObjectData);
    }

    private void Logout()
    {
        if (!m_LoggedIn || m_PlayerCharacterObjectData is null)
            return;

        m_LoggedIn = false;
        OnPlayerLogout.RaiseEach(m_PlayerCharacterObjectData);
    }
}
