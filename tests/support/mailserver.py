"""mailserver.py FOLDER PORT: a mail server on the loopback that takes mail for anybody once the sender has logged in over TLS.

Writes the certificate to trust to FOLDER/certificate.pem, prints its port, then each mail as a line of JSON. Ends with its
standard input.
"""
import asyncio
import json
import logging
import ssl
import subprocess
import sys

from aiosmtpd.smtp import SMTP, AuthResult

logging.disable(logging.CRITICAL)                     # refused connections are part of the tests
folder = sys.argv[1]
certificate, key = folder + "/certificate.pem", folder + "/key.pem"


class Mailbox:
    async def handle_RCPT(self, server, session, envelope, address, options):
        if address.startswith("nobody@"):
            return "550 5.1.1 No such user here"
        envelope.rcpt_tos.append(address)
        return "250 OK"

    async def handle_DATA(self, server, session, envelope):
        print(json.dumps({"from": envelope.mail_from, "to": envelope.rcpt_tos, "text": envelope.content.decode()}), flush=True)
        return "250 OK"


def authenticate(server, session, envelope, mechanism, auth):
    return AuthResult(success=auth.login == b"game@example.org" and auth.password == b"secret")


async def main():
    subprocess.run(["openssl", "req", "-x509", "-newkey", "rsa:2048", "-nodes", "-days", "2", "-subj", "/CN=localhost",
                    "-addext", "subjectAltName=DNS:localhost", "-keyout", key, "-out", certificate],
                   check=True, stderr=subprocess.DEVNULL)
    context = ssl.create_default_context(ssl.Purpose.CLIENT_AUTH)
    context.load_cert_chain(certificate, key)
    loop = asyncio.get_running_loop()
    port = int(sys.argv[2])
    upgraded = {"tls_context": context, "require_starttls": True} if port != 465 else {}
    from_the_start = context if port == 465 else None
    server = await loop.create_server(
        lambda: SMTP(Mailbox(), **upgraded, authenticator=authenticate, auth_required=True,
                     auth_require_tls=port != 465),
        "127.0.0.1", port, ssl=from_the_start)
    print(server.sockets[0].getsockname()[1], flush=True)
    await loop.run_in_executor(None, sys.stdin.read)

asyncio.run(main())
