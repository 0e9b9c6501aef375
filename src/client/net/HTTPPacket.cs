using System.Collections;
using System.Text;
using System.Text.Json;
using Engine;

/// <summary>A question to a web server: its public members are the body, as JSON.</summary>
public abstract class HTTPRequest
{
    public abstract string GetURI();

    public virtual Dictionary<string, string>? GetHeader() => null;

    public byte[] GetPostData() => Encoding.UTF8.GetBytes(JsonUtilityEx.ToJson(this));
}

/// <summary>Posts a request and waits for the answer beside the frames. It can be sent again.</summary>
public class HTTPPacket<tREQUEST, tRESPONSEDATA> where tREQUEST : HTTPRequest, new()
{
    public delegate void CallBackOnDataRecv(tRESPONSEDATA data);
    public delegate void CallBackOnError(string error);

    private readonly tREQUEST m_cacheRequest = new();
    private CallBackOnDataRecv? m_callBackDataRecv;
    private CallBackOnError? m_callBackOnError;

    public tREQUEST Request => m_cacheRequest;

    /// <param name="onError">Told when no answer came. An answer that cannot be read is dropped.</param>
    public void Send(CallBackOnDataRecv? onDataRecv, CallBackOnError? onError = null)
    {
        m_callBackDataRecv = onDataRecv;
        m_callBackOnError = onError;
        NetworkManager.instance.StartRoutine(Run());
    }

    private IEnumerator Run()
    {
        using var call = WebCall.Post(m_cacheRequest.GetURI(), m_cacheRequest.GetPostData(), "application/json");
        foreach (var (name, value) in m_cacheRequest.GetHeader() ?? [])
            call.With(name, value);
        yield return call.Send();

        if (call.Failed)
            m_callBackOnError?.Invoke(call.Error);
        else if (m_callBackDataRecv is not null && Read(call.Text) is { } data)
            m_callBackDataRecv(data);
    }

    private static tRESPONSEDATA? Read(string text)
    {
        try
        {
            return JsonUtilityEx.FromJson<tRESPONSEDATA>(text);
        }
        catch (JsonException)
        {
            return default;
        }
    }
}
