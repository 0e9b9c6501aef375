/*
 * Fetches the environment document, checks it and spreads its settings over the title, static
 * members and other services. CoEnterService first runs CoGetEnvironmentInfo, which downloads the
 * text and hands it to ParseEnvironmentInfo, and then one of the two CoSelectEnvironment methods,
 * which set m_environmentName. ChosenEnvironment looks that name up in m_EnvironmentInfos, so it
 * is null when the document names no such environment for this platform. Failures travel in the
 * event args with a text for the player, while a missing optional setting does not fail the start.
 */
using System.Collections;
using System.Xml;
using System.Xml.Linq;
using Brask.DataTypes;
using Engine;

// The environment document: which clients the service takes, where its servers and its content are, and switches for the
// running game. It lies at an address that the build knows.
public sealed partial class Main_Intro
{
    /// <summary>
    /// Stands for a version element that is missing or that OrlinClientVer does not accept;
    /// ParseEnvironmentInfo then rejects the document.
    /// </summary>
    private const long NoVersion = -1;
    private const string VulkanMarkerFile = "vulkanSupportedModel.bin";

    /// <summary>Stages of quality whose textures the document sets.</summary>
    private static readonly int[] StreamedQualityLevels = [7, 10, 8, 11];

    /// <summary>
    /// Keyed by environment name, with entries for this platform only. Emptied at the start of a
    /// fetch and filled by ReadEnvironments.
    /// </summary>
    private readonly Dictionary<string, EnvironmentInfo> m_EnvironmentInfos = [];
    private long m_LiveClientVersion;
    private long m_CompatibleMinVersion;

    /// <summary>The document leaves the choice to a developer.</summary>
    private bool m_EnvironmentManualSelect;

    /// <summary>The environment that the player is in.</summary>
    public EnvironmentInfo? ChosenEnvironment => m_EnvironmentInfos.GetValueOrDefault(m_environmentName);

    /// <summary>
    /// A non-empty client setting wins; the build's address is read only without one.
    /// </summary>
    private static string EnvironmentDocumentAddress => ClientSettings.Current.Environment is { Length: > 0 } set
        ? set
        : BuildContextInformation.Load().EnvironmentListURL;

    /// <summary>
    /// Leaves e untouched on success. CoEnterService passes on only the message of a failure, with
    /// the reason None, so the next pass of CoLogin fetches the document anew instead of going
    /// straight to the server list.
    /// </summary>
    public IEnumerator CoGetEnvironmentInfo(EnvironmentInfoEventArgs e)
    {
        m_EnvironmentInfos.Clear();
        using var request = new IntroRequest(WebCall.Get(EnvironmentDocumentAddress + UtilCode.GetRandomUrlParameter(true)));
        yield return request.Run();
        // Must stand before the two branches below, which would otherwise catch the same request:
        // Failed is true after a timeout as well.
        if (request.Failed && ClientSettings.Current.ServerFault is { Length: > 0 } fault)
        {
            // Only a new start of the game brings its server.
            yield return CoShowMessage(Explain(fault));
            Host.Current.Quit();
            // The box has been shown already. CoShowMessage skips an empty text, so the caller
            // does not open a second one.
            e.Fail(PatchCancelReasons.NetworkError, "");
        }
        else if (request.IsTimedOut)
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_1);
        else if (request.Failed)
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_2);
        else if (!TryReadXml(request.Text, out var document) || !ParseEnvironmentInfo(document))
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_3);
    }

    /// <summary>Why there is no server on this machine, and what to do: the name of a text, and what it is about.</summary>
    private static string Explain(string serverFault) =>
        serverFault.Split(' ', 2) is [var name, var subject] && Enum.TryParse(name, out BuiltInTextEnum text) ? string.Format(text.Text(), subject) : serverFault;

    /// <summary>Takes what the document says; false when it lacks something that the start needs.</summary>
    public bool ParseEnvironmentInfo(XDocument document)
    {
        // What the start needs is checked before the switches are applied, so a rejected document
        // leaves them and UpdateURL as they were. The two versions, and environments read up to
        // the fault, are taken over even then.
        m_LiveClientVersion = GetVersionInt64(document, "currentClientVersion");
        m_CompatibleMinVersion = GetVersionInt64(document, "compatibleMinVersion");
        if (m_LiveClientVersion == NoVersion || m_CompatibleMinVersion == NoVersion)
            return false;
        if (!ReadEnvironments(document) || Find(document, "updateURLs") is not { } updates || !ReadUpdateAddress(updates, out var updateURL))
            return false;

        m_EnvironmentManualSelect = Find(document, "manualSelect") is not null;
        ParseEnvironmentInfoByUseGC(document);
        ParseEnvironmentInfoMobPoolTime(document);
        GameResourceManager.instance.ParseEnvironmentInfoDisablePeriodicDestroyGameResource(document);
        ParseEnvironmentInfoUseTextureStreaming(document);
        ParseEnvironmentInfoKesh(document);
        ParseEnvironmentInfoByUseVulkan(document);
        VideoDownloadPlayer.ServerAddress = Find(document, "films")?.Attribute("URL")?.Value ?? "";
        // ReadUpdateAddress accepts a document without an address when the platform is no phone;
        // the earlier UpdateURL then stays.
        if (updateURL != "")
            UpdateURL = updateURL;
        return true;
    }

    public static long GetVersionInt64(XDocument document, string nodeName)
    {
        var version = new OrlinClientVer();
        return Find(document, nodeName) is { } element && version.Gen(element.Value) ? version.Version : NoVersion;
    }

    /// <summary>Chooses by the client's version. One that no server takes any more needs an update.</summary>
    public IEnumerator CoSelectEnvironment_Auto(VersionInfoEventArgs e)
    {
        // With a minimum of 100 and a live version of 120, 90 is refused, 120 gets the live
        // environment and 130 the review one. 110 matches neither branch below and leaves
        // m_environmentName alone, which is the live name unless an earlier choice changed it.
        // Version 0 skips the check of the minimum and counts as live.
        var version = OrlinClientVer.GetVerForPacket();
        if (version != 0 && version < m_CompatibleMinVersion)
        {
            e.DownloadRequire = true;
            e.Fail(
                PatchCancelReasons.InvalidVersion,
                BuiltInTextEnum.INVALID_VERSION,
                $"\nappVersion : {version}\ncompatibleMinVersion : {m_CompatibleMinVersion}");
            yield break;
        }

        if (version == 0 || version == m_LiveClientVersion)
            m_environmentName = LIVE_ENVIRONMENT_NAME;
        else if (version > m_LiveClientVersion)
            m_environmentName = REVIEW_ENVIRONMENT_NAME;
        yield return null;
    }

    /// <summary>
    /// Waits without limit for a click, so there must be something to click: CoEnterService comes
    /// here only when m_EnvironmentInfos is not empty.
    /// </summary>
    public IEnumerator CoSelectEnvironment_Manual()
    {
        var chooser = IntroScreens.Make<UI_GameServiceEnvironment>(Canvas.Owner);
        EnvironmentInfo? chosen = null;
        chooser.OnClick += environment => chosen = environment;
        chooser.Init([.. m_EnvironmentInfos.Values]);
        while (chosen is null)
            yield return Wait.Seconds(0.1f);

        m_environmentName = chosen.EnvName;
        chooser.Owner.Destroy();
        yield return null;
    }

    /// <param name="isOurs">It is made by the publisher: a fault in it is reported.</param>
    private static bool TryReadXml(string text, out XDocument document, bool isOurs = false)
    {
        try
        {
            // White space in front of an XML declaration makes the parser throw, hence the trim.
            document = XDocument.Parse(text.Trim());
            return true;
        }
        catch (XmlException exception)
        {
            if (isOurs)
                CrashReporter.instance.LogException(exception);
            else
                Log.Warning($"no XML document: {exception.Message}");
            document = new XDocument();
            return false;
        }
    }

    /// <summary>Elements are found by name, wherever they stand.</summary>
    private static XElement? Find(XDocument document, string name) => document.Descendants(name).FirstOrDefault();

    /// <summary>
    /// One entry that lacks any of the three attributes rejects the whole document, even if it is
    /// meant for another platform. An entry without a platform counts for every platform, and of
    /// two with the same name the later wins. A list without entries is accepted here, but then
    /// ChosenEnvironment stays null.
    /// </summary>
    private bool ReadEnvironments(XDocument document)
    {
        if (Find(document, "environments") is not { } environments)
            return false;

        foreach (var entry in environments.Elements())
        {
            if (entry.Attribute("name") is not { } name || entry.Attribute("assetPatchURL") is not { } assets || entry.Attribute("serverListRequestURL") is not { } servers)
                return false;

            if (entry.Attribute("platform") is null || entry.Attribute("platform")!.Value == Utility.GetPlatformName())
                m_EnvironmentInfos[name.Value] = new(name.Value, assets.Value, servers.Value);
        }
        return true;
    }

    /// <summary>A phone must have an address to get its update from.</summary>
    private static bool ReadUpdateAddress(XElement updates, out string address)
    {
        // If several entries fit the platform, the last one gives the address. isFound is kept
        // apart from it because an entry with an empty URL also counts as found.
        address = "";
        var isFound = false;
        foreach (var entry in updates.Elements())
        {
            if (entry.Attribute("platform") is not { } platform || entry.Attribute("URL") is not { } url)
                return false;

            if (platform.Value != Utility.GetPlatformName())
                continue;
            (address, isFound) = (url.Value, true);
        }
        return isFound || Platform.Current is not (PlatformKind.Android or PlatformKind.IPhone);
    }

    /// <summary>
    /// Needs a use element that says true and a devices element. A devices element without children
    /// means every device; one with children must name this device. Without the option IsUseGC
    /// becomes false.
    /// </summary>
    private static void ParseEnvironmentInfoByUseGC(XDocument document)
    {
        var option = Find(document, "gcOption");
        var devices = option?.Element("devices");
        IsUseGC = IsUsed(option) && devices is not null && (!devices.HasElements || NamesThisDevice(devices));
    }

    /// <summary>
    /// Without the setting MonsterPoolLifeTime keeps its value.
    /// </summary>
    private static void ParseEnvironmentInfoMobPoolTime(XDocument document)
    {
        if (Find(document, "monsterPoolTime")?.Element("poolTime")?.Attribute("time") is { } time)
            MonsterPoolLifeTime = time.Value.ToFloat();
    }

    /// <summary>
    /// Without an Android element nothing changes. If use is missing or not true, the entry of the
    /// current quality level is removed. Otherwise the levels in StreamedQualityLevels get the same
    /// values, and a missing attribute is passed on as null.
    /// </summary>
    private static void ParseEnvironmentInfoUseTextureStreaming(XDocument document)
    {
        if (Find(document, "textureStreaming")?.Element("Android") is not { } settings)
            return;

        if (Flag("use") != true)
        {
            Device.TextureStreaming.Remove(Device.QualityLevel);
            return;
        }

        foreach (var level in StreamedQualityLevels)
            Device.TextureStreaming[level] = new(Number("memoryBudget"), Number("maxLevelReduction"), Number("maxIORequests"), Flag("discardUnusedMips"));

        bool? Flag(string name) => settings.Attribute(name)?.Value.ToBool();
        int? Number(string name) => settings.Attribute(name)?.Value.ToInt32();
    }

    /// <summary>
    /// On unless switched off: a document without the element starts the collector, while an
    /// element whose enabled attribute is missing or not true stops it.
    /// </summary>
    private static void ParseEnvironmentInfoKesh(XDocument document)
    {
        if (Find(document, "kesh") is not { } kesh || kesh.Attribute("enabled")?.Value.ToBool() == true)
            KeshStatCollector.InitKesh();
        else
            KeshStatCollector.DeinitKesh();
    }

    /// <summary>Leaves a note for the next start, which chooses how the game draws.</summary>
    private static void ParseEnvironmentInfoByUseVulkan(XDocument document)
    {
        var option = Find(document, "vulkanOption");
        // Unlike gcOption, a devices element without children matches no device here. IsUsed is
        // false for a null option, so the option can be read after it without a check of its own.
        var isSupported = IsUsed(option) && option!.Element("devices") is { } devices && NamesThisDevice(devices);
        // VulkanSupportFile runs in either case and brings an existing note up to date. A new note
        // is written only for a supported device; for others a missing note stays missing.
        if (!VulkanSupportFile(isSupported ? "1" : "0") && isSupported)
            WriteVulkanMarker("1");
    }

    /// <summary>Rewrites the note if there is one; false when there is none.</summary>
    private static bool VulkanSupportFile(string value)
    {
        if (!File.Exists(Path.Combine(AppFolders.Temporary, VulkanMarkerFile)))
            return false;

        WriteVulkanMarker(value);
        return true;
    }

    private static void WriteVulkanMarker(string value)
    {
        // A note that cannot be written costs only a warning, so the start goes on.
        try
        {
            Directory.CreateDirectory(AppFolders.Temporary);
            File.WriteAllText(Path.Combine(AppFolders.Temporary, VulkanMarkerFile), value + "\n");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{VulkanMarkerFile}: {exception.Message}");
        }
    }

    /// <summary>Only the word counts here, not 1.</summary>
    private static bool IsUsed(XElement? option) => bool.TryParse(option?.Element("use")?.Value, out var isUsed) && isUsed;

    /// <summary>
    /// A part of the model name is enough, in upper or lower case: an entry "ab-12" covers the
    /// model "AB-123X". Entries without a name are passed over.
    /// </summary>
    private static bool NamesThisDevice(XElement devices) =>
        devices.Elements().Any(static device => device.Attribute("name") is { } name && Device.Model.Contains(name.Value, StringComparison.OrdinalIgnoreCase));
}
