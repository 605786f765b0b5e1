using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Halvanes.Service;

/// <summary>Signed notes that say who somebody is. Each office has its own: one for the boards opens no letters.</summary>
internal sealed class Tokens(byte[] key, TimeProvider clock)
{
    private const string ISSUER = "halvanes";

    private readonly JsonWebTokenHandler m_handler = new();
    private readonly SymmetricSecurityKey m_key = new(key);

    public string Make(string audience, string account, TimeSpan life)
    {
        DateTime now = clock.GetUtcNow().UtcDateTime;
        return m_handler.CreateToken(new SecurityTokenDescriptor
        {
            Issuer = ISSUER,
            Audience = audience,
            IssuedAt = now,
            NotBefore = now,
            Expires = now + life,
            Claims = new Dictionary<string, object> { [JwtRegisteredClaimNames.Sub] = account },
            SigningCredentials = new SigningCredentials(m_key, SecurityAlgorithms.HmacSha256),
        });
    }

    /// <returns>Whose it is. Null: it is none, for somebody else, or too old.</returns>
    public async Task<string?> Read(string audience, string token)
    {
        TokenValidationResult result = await m_handler.ValidateTokenAsync(token, new TokenValidationParameters
        {
            ValidIssuer = ISSUER,
            ValidAudience = audience,
            IssuerSigningKey = m_key,
            ValidAlgorithms = [SecurityAlgorithms.HmacSha256],
            LifetimeValidator = (from, until, _, _) => from <= clock.GetUtcNow().UtcDateTime && clock.GetUtcNow().UtcDateTime < until,
        });
        return result.IsValid ? result.Claims[JwtRegisteredClaimNames.Sub] as string : null;
    }
}
