// The server writes system mails as tags, <text=ID name=value …>, so that each client shows them in its own language.
public static partial class UtilCode
{
    private const string ServerTagStart = "<text=";

    /// <summary>The tag's text with each name replaced by its value. What is no tag comes back as it is.</summary>
    public static string ConvertToServerTag(string message)
    {
        if (ServerTagWords(message) is not [var first, .. var pairs] || !int.TryParse(first, out var id))
            return message;
        if (CanDimensionRewardTitle(id))
            return ConvertToServerTagDimension(id, message.Replace(">", ""));

        var text = TextDataTable.instance.GetText(id);
        foreach (var pair in pairs)
        {
            if (pair.Split('=') is [{ Length: > 0 } name, var value, ..])
                text = text.Replace(name, value);
        }
        return text;
    }

    /// <summary>The title of a dimension raid's reward. The tag's last value is the raid's rule.</summary>
    public static string ConvertToServerTagDimension(int textKey, string serverStr) =>
        ((TextEnum)textKey).Text(DimensionRaidRuleDataTable.instance.Get(serverStr.Split('=')[^1].ToInt32())?.StageName ?? "");

    /// <summary>The text of a dimension raid's reward, from a tag of the form ID/realm/arguments.</summary>
    public static string ConvertToServerTagDimensionContent(string message)
    {
        if (ServerTagWords(message) is not [var first, ..] || first.Split('/') is not [var key, var realm, .. var arguments] || !int.TryParse(key, out var id))
            return message;
        var realmName = realm.ToInt32() == (int)E_REALM.TARSK ? BuiltInTextEnum.REALM_TARSK : BuiltInTextEnum.REALM_HOLLIN;
        return ((TextEnum)id).Text(realmName.Text(), string.Join('/', arguments));
    }

    public static bool CheckDimensionMaillConvertToServerTag(string message) =>
        ServerTagWords(message) is [var first, ..] && int.TryParse(first, out var id) && CanDimensionWeekReward(id);

    public static bool CanDimensionRewardTitle(int key) =>
        IsConfiguredText(key, ClientConfigData.Keys.PostDimensionRaidGiftIconRewardTitle) || IsConfiguredText(key, ClientConfigData.Keys.POST_DIMENSIONRAID_REWARD_TITLE);

    public static bool CanDimensionWeekReward(int key) =>
        IsConfiguredText(key, ClientConfigData.Keys.PostDimensionRaidGiftIconRewardTitle) || IsConfiguredText(key, ClientConfigData.Keys.PostDimensionRaidGiftIconRewardDESC);

    private static bool IsConfiguredText(int textId, string configKey) => textId > 0 && textId == ClientConfigDataTable.instance.FindIntValue(configKey, 0);

    /// <summary>The id and the pairs; empty for what is no tag.</summary>
    private static string[] ServerTagWords(string message) =>
        message.StartsWith(ServerTagStart, StringComparison.Ordinal) ? message[ServerTagStart.Length..].Replace(">", "").Split(' ') : [];
}
