using System.Collections;

/// <summary>The player's account with the publisher.</summary>
public partial class PlatformZelqo : Singleton<PlatformZelqo>
{
    /// <summary>The login screen offers the account login only.</summary>
    public static bool ZelqoLoginSelected { get; set; }

    /// <summary>The account's number and the token that proves it.</summary>
    public string LumoxSN { get; set; } = "";
    public string LumoxToken { get; set; } = "";

    /// <summary>The number that the player reads out to customer support.</summary>
    public string LumoxACode { get; set; } = "";
    public E_LOGIN_MEM_TYPE MemType { get; set; }
    public bool PushAgree { get; set; }
    public E_LOGIN_SERVICE_ID ServiceID { get; set; }

    public string GetUUID() => "";

    /// <summary>Shows where to get the new version.</summary>
    public void OnFailedClientVer() { }

    public IEnumerator CO_Logout()
    {
        yield break;
    }

    /// <summary>Offers to leave the game.</summary>
    public void OnAppQuitEvent() { }
}
