using System.Runtime.InteropServices;

namespace Halvanes.Desktop;

/// <summary>What the sound's own library can do, and the one above it never asks for.</summary>
internal sealed class SoundCard
{
    private const string LIBRARY = "openal";
    private const int IS_CONNECTED = 0x313;
    private const int LOOK_AGAIN = 2000;    // milliseconds

    private long m_next;

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate byte Reopen(nint device, nint name, nint attributes);

    /// <summary>Once something has sounded. Headphones that were pulled out end all sound: it goes on with whatever there is now.</summary>
    public void ComeBack()
    {
        if (Environment.TickCount64 < m_next) return;
        m_next = Environment.TickCount64 + LOOK_AGAIN;
        nint device = GetDevice(GetContext());
        GetNumbers(device, IS_CONNECTED, 1, out int isConnected);
        nint reopen = isConnected == 0 ? Find(device, "alcReopenDeviceSOFT") : 0;
        if (reopen != 0) Marshal.GetDelegateForFunctionPointer<Reopen>(reopen)(device, 0, 0);
    }

    [DllImport(LIBRARY, EntryPoint = "alcGetCurrentContext")]
    private static extern nint GetContext();

    [DllImport(LIBRARY, EntryPoint = "alcGetContextsDevice")]
    private static extern nint GetDevice(nint context);

    [DllImport(LIBRARY, EntryPoint = "alcGetIntegerv")]
    private static extern void GetNumbers(nint device, int what, int count, out int number);

    [DllImport(LIBRARY, EntryPoint = "alcGetProcAddress", CharSet = CharSet.Ansi)]
    private static extern nint Find(nint device, string name);
}
