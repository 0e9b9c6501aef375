public static partial class UtilCode
{
    /// <summary>What a chat link leads to, and the word that it shows; null when the kind is no link.</summary>
    public static object? MakeChatLinkObject(string str, string chatLinkString, out string noun)
    {
        noun = "";
        return null;
    }
}
